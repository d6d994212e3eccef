#include "game/identity/FTUETutorialListener.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/LevelUpScript.h"
#include "game/machine_view/SpinButtonState.h"
#include "game/state/GameConfigs.h"
#include "game/state/GameState.h"
#include "game/state/rewards/DailyChallengesConfig.h"

namespace Slots {

using Engine::Component;
DESCRIBED(FTUETutorialListener, Component);

constexpr int DEFAULT_PROFILE_UNLOCK_LEVEL = 3;

void FTUETutorialListener::OnStarted() { Engine::TheScenes().KeepAcrossScenes(Host()); }

void FTUETutorialListener::OnPlayerLevelUp(Engine::Ref<Engine::SceneObject> levelUpPrompt) {
    GameState& state = TheGameState();
    const auto* profile = state.GetGSPlayerProfileConfig();
    const auto* challenges = state.GetDailyChallengesConfig();
    const int profileUnlockLevel = profile && profile->profileUnlockLevel > 0 ? profile->profileUnlockLevel
                                                                              : DEFAULT_PROFILE_UNLOCK_LEVEL;

    auto& prompt = *levelUpPrompt->Get<LevelUpScript>();
    if (state.Level() == profileUnlockLevel &&
        Engine::Content::HasTemplate("PlayerProfileController_ftueTutorial")) {
        prompt.PlayerProfileUnlocked();
        prompt.ShowPlayerProfileFTUEOnClose();
    } else if (challenges && state.Level() == challenges->unlockLevel &&
               Engine::Content::HasTemplate("RewardsLeagueFTUEPrompt")) {
        prompt.ShowRewardsLeagueFTUEOnClose();
    } else {
        return;
    }

    const auto machine = GameViewUIController::Instance();
    if (!machine) return;
    machine->BottomBarController()->SetSpinButtonState(SpinButtonState::Normal);
    machine->BottomBarController()->SetSpinButtonEnabled(false);
    machine->SetAutoSpin(false);
}

}  // namespace Slots
