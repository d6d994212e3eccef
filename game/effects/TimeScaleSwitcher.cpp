/*
 * Changes the global time scale when its object is enabled and again when it is disabled. Each
 * change follows the authored switch type and happens only if the active scene fits the authored
 * location. The stored speed is shared by all instances, so one object can set the speed to 1 and
 * another can bring the stored one back.
 */
#include "game/effects/TimeScaleSwitcher.h"

#include <algorithm>
#include <array>

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/scene/Scenes.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/machines/MachineProfile.h"

namespace Slots {

using Engine::Component;
DESCRIBED(TimeScaleSwitcher, Component);

void TimeScaleSwitcher::OnEnabled() {
    if (CanSwitchTimeScale()) SwitchSpeed(_onEnableSwitchType);
}
void TimeScaleSwitcher::OnDisabled() {
    if (CanSwitchTimeScale()) SwitchSpeed(_onDisableSwitchType);
}

bool TimeScaleSwitcher::CanSwitchTimeScale() const {
    using namespace MasterSceneNames;
    static constexpr std::array kLobbyScenes{s_Lobby_Hud, s_Lobby_Background, s_Lobby_Tiles, s_LobbyView};

    const std::string scene = Engine::TheScenes().ActiveName();
    switch (_switchLocation) {
        case TimeScaleSwitchLocation::LOBBY:
            return std::ranges::find(kLobbyScenes, scene) != kLobbyScenes.end();
        case TimeScaleSwitchLocation::GAME: {
            // Without a current machine profile, no scene counts as a game scene.
            const auto& machine = TheGameState().CurrentMachineProfile;
            return machine && machine->name == scene;
        }
        case TimeScaleSwitchLocation::BOTH: return true;
    }
    return false;
}

void TimeScaleSwitcher::SwitchSpeed(SpeedSwitchType argSpeedSwitchType) const {
    switch (argSpeedSwitchType) {
        case SpeedSwitchType::NONE: return;
        case SpeedSwitchType::SET_TO_DEFAULT: return Engine::SetTimeScale(1);
        // Never slows the game down, because no speed may have been stored yet.
        case SpeedSwitchType::SET_TO_CACHED:
            // With 0 stored and the clock at 1, the result is 1; with 2 stored, it is 2. A clock
            // that runs faster than the stored speed also replaces it.
            _cachedTimeScale = std::max(_cachedTimeScale, Engine::Time().scale);
            return Engine::SetTimeScale(_cachedTimeScale);
    }
}

}  // namespace Slots
