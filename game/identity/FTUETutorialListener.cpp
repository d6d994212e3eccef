/*
 * Decides which tour a player is due and remembers which ones are done. The only lasting state is
 * one level in the preferences: NextTour compares it with the player's level, and both
 * OnPlayerLevelUp and ShowMissedTour act on the result. They raise the stored level only in the
 * callback they hand to the dialog, so a tour stays due until that callback has run. BeginHere has
 * to store a first level before that, or veterans would be sent through old tours.
 */
#include "game/identity/FTUETutorialListener.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/LevelUpScript.h"
#include "game/machine_view/SpinButtonState.h"
#include "game/state/GameConfigs.h"
#include "game/state/GameState.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/rewards/DailyChallengesConfig.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::Component;
DESCRIBED(FTUETutorialListener, Component);

namespace {

constexpr int DEFAULT_PROFILE_UNLOCK_LEVEL = 3;

struct Tour {
    int level;
    bool isOfProfile;  // and not of the leagues
};

// Holds the level up to which the player needs no more tours.
std::string Key() { return GameState::PadKey("TOURS_UP_TO_LEVEL_" + OwnPlayerId()); }

// A tour is due if its level lies above the stored one and not above the player's. With 2 stored,
// a player at level 3 is due the tour of level 3; once 3 is stored, 3 < 3 fails and it is over. If
// both tours are due, the profile comes first.
std::optional<Tour> NextTour() {
    GameState& state = TheGameState();
    const auto* profile = state.GetGSPlayerProfileConfig();
    const auto* challenges = state.GetDailyChallengesConfig();
    // A missing profile config and an unlock level of 0 or less both lead to the default of 3.
    const int profileUnlockLevel = profile && profile->profileUnlockLevel > 0 ? profile->profileUnlockLevel
                                                                              : DEFAULT_PROFILE_UNLOCK_LEVEL;
    const auto isDue = [&](int level, const char* dialog) {
        return Engine::Preferences::GetInteger(Key(), state.Level()) < level && level <= state.Level() &&
               Engine::Content::HasTemplate(dialog);
    };
    if (isDue(profileUnlockLevel, "PlayerProfileController_ftueTutorial"))
        return Tour{profileUnlockLevel, true};
    if (challenges && isDue(challenges->unlockLevel, "RewardsLeagueFTUEPrompt"))
        return Tour{challenges->unlockLevel, false};
    return std::nullopt;
}

void NeedNoToursUpTo(int level) {
    Engine::Preferences::SetInteger(Key(), level);
    Engine::Preferences::Flush();
}

}  // namespace

void FTUETutorialListener::OnStarted() { Engine::TheScenes().KeepAcrossScenes(Host()); }

void FTUETutorialListener::BeginHere() {
    // A player who is at level 20 on the first start gets 20 stored, so a tour of level 3 is not
    // due. Later starts find the key and leave the level alone.
    if (!Engine::Preferences::Has(Key())) NeedNoToursUpTo(TheGameState().Level());
}

void FTUETutorialListener::OnPlayerLevelUp(Engine::Ref<Engine::SceneObject> levelUpPrompt) {
    const auto tour = NextTour();
    if (!tour) return;
    auto& prompt = *levelUpPrompt->Get<LevelUpScript>();
    if (tour->isOfProfile) {
        prompt.PlayerProfileUnlocked();
        prompt.ShowPlayerProfileFTUEOnClose();
    } else {
        prompt.ShowRewardsLeagueFTUEOnClose();
    }
    // Copies the level, because `tour` is gone by the time the prompt is dismissed.
    prompt.CallActionOnPromptDismissed([level = tour->level] { NeedNoToursUpTo(level); });

    const auto machine = GameViewUIController::Instance();
    if (!machine) return;
    machine->BottomBarController()->SetSpinButtonState(SpinButtonState::Normal);
    machine->BottomBarController()->SetSpinButtonEnabled(false);
    machine->SetAutoSpin(false);
}

bool FTUETutorialListener::ShowMissedTour() {
    const auto tour = NextTour();
    if (!tour) return false;
    const auto finished = [level = tour->level] { NeedNoToursUpTo(level); };
    if (tour->isOfProfile)
        Overlays::ShowPlayerProfileOverlayTutorial(SlotsGSPlayerState::CurPlayerState, finished);
    else
        Overlays::ShowRewardsLeagueFTUEPrompt(finished);
    return true;
}

}  // namespace Slots
