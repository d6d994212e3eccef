#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/object/OfThisRun.h"
#include "engine/object/Routine.h"
#include "game/startup/loading/AbstractSubject.h"
#include "game/ui/dialogs/ErrorPromptType.h"
#include "game/ui/dialogs/OverlayProtocol.h"

namespace Engine {
class Button;
}

namespace Slots {

class LoadingView;

// Runs the loading sequence, and then opens the first scene in which the player plays. The steps run at the
// same time. After each success all remaining steps are notified. The first failure ends all of them, and a
// prompt then reloads the scene. The game also starts again in this way after a long absence.
class StartupController : public AbstractSubject {
public:
    // True if the game has completed the sequence before in this run.
    static inline auto& IsInitialized = Engine::OfThisRun<bool>();

    // The name of a preference, a `SavedGameLoss`. It stays set until the player has read the notice, because
    // the game may be closed before.
    static constexpr const char* kMustTellOfDamage = "MustTellOfDamage";

    // Shows an error with a button that loads the scene "LoadingView".
    void RestartLoading(ServerErrors errorCode, std::string_view errorMessage = {});

    void RegisterObserver(AbstractObserver& observer) override;
    void NotifyAllObservers() override;

    void OnStarted() override;
    void OnDestroyed() override;

private:
    void GoOnAfter(ErrorPromptType prompt, std::function<void()> goOn);
    Engine::Routine PerformStartup();
    static void PrepareFirstPass();
    void OnUpdate(float reportProgress);
    void OnComplete(AbstractObserver& observer, const std::shared_ptr<ObserverPayload>& payload);
    void NotifiedTimeCounterToFinish();

    Engine::Ref<LoadingView> loadingViewController;
    Engine::OptionalRef<Engine::Button> DebugButton;
    ObserverPayloads _completedObserverPayloads;
    std::vector<std::string> scenesToSwitchTo;
    bool _hasFailed = false;

    AUTHORED(StartupController, loadingViewController, DebugButton)

    PushedProtocol _protocol;
};

}  // namespace Slots
