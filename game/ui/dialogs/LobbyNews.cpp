#include "game/ui/dialogs/LobbyNews.h"

#include "engine/app/Driver.h"
#include "engine/object/Described.h"
#include "engine/scene/Scenes.h"
#include "game/core/DriverAdditions.h"
#include "game/state/GameState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(LobbyNews, Engine::Component);

void LobbyNews::Tell(std::function<void()> showDialog) {
    _untold.push_back(std::move(showDialog));
    if (!IsTelling()) _telling = StartRoutine(TellAll());
}

static bool IsLobbyQuiet() {
    return TheGameState().InLobbyScene() && !Engine::TheScenes().IsLeaving() &&
           !Overlays::CoverControllerIsShowing() && !OverlayManager::Instance()->ShowingOverlay();
}

Engine::Routine LobbyNews::TellAll() {
    constexpr float kGreeting = 1;  // in seconds; the lobby's own greeting comes first
    while (!_untold.empty()) {
        co_await Engine::Until(IsLobbyQuiet);
        co_await Engine::Seconds(kGreeting);
        if (!IsLobbyQuiet()) continue;
        const auto showDialog = std::move(_untold.front());
        _untold.pop_front();
        showDialog();
    }
}

static const DriverSteps::Addition waitForLobbyNews([] {
    Engine::Driver::AddBusyCheck([] {
        const auto* news = Engine::TheWorld().FindComponent<LobbyNews>();
        return news && news->IsTelling() && IsLobbyQuiet() ? "the lobby has news to tell" : "";
    });
});

}  // namespace Slots
