/*
 * Fills one column for each account with its level and coins, then reports the choice through the
 * button result: left for the guest, right for Facebook. The login screen keeps that result until
 * the player has confirmed it.
 */
#include "game/identity/prompts/ConflictResolutionPrompt.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/state/GameConfigs.h"
#include "game/ui/widgets/LobbyXPController.h"

namespace Slots {

DESCRIBED(ConflictResolutionPrompt, Overlay);

void ConflictResolutionPrompt::OverlayAwake() {
    GuestButton->OnClick().Add(this, [this] { HidePrompt(Left); });
    FacebookButton->OnClick().Add(this, [this] { HidePrompt(RightOrCenter); });
}

// Both states must be non-null, as they are dereferenced unchecked.
void ConflictResolutionPrompt::Show(std::shared_ptr<GSGameState> guestState,
                                    std::shared_ptr<GSGameState> facebookState) {
    const auto show = [](const GSGameState& state, LobbyXPController& level, Engine::Label& coins) {
        // An account without a stored level appears as level 1, and one without a balance as 0
        // coins.
        level.SetXP(state.Level.value_or(1), 1);
        coins.SetText(ToText(state.CoinBalance.value_or(0), "n0"));
    };
    show(*guestState, *GuestXPController, *GuestCoinsText);
    show(*facebookState, *FacebookXPController, *FacebookCoinsText);
    AddOverlayAnimation(nullptr, DarkBackdrop);
    ShowPrompt();
}

}  // namespace Slots
