#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Routine.h"
#include "game/startup/loading/AbstractSubject.h"
#include "game/ui/dialogs/ErrorPromptType.h"
#include "game/ui/dialogs/OverlayProtocol.h"

namespace Engine {
class Button;
}

namespace Slots {

class LoadingView;

// Takes the player from the loading scene to the first one that he plays in. The steps run side by side; each
// success is told to all that are left, and the first failure ends them all: a prompt then loads the scene
// anew. That is also how the game starts again after a long absence.
class StartupController : public AbstractSubject {
public:
    static inline bool IsInitialized = false;  // the game has been through here in this run

    // In the preferences until he has read it, for he may close the game before.
    static constexpr const char* kMustTellOfDamage = "MustTellOfDamage";

    // Shows what has gone wrong, with a button that loads "LoadingView".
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
