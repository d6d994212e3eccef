/*
 * Keeps a label equal to the player's coins, checking each frame but writing the text only after a
 * change.
 */
#include "game/lobby/WalletLabel.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/startup/state/GameState.h"

namespace Slots {

using Engine::Component;
DESCRIBED(WalletLabel, Component);

void WalletLabel::OnFrame() {
    const auto& wallet = TheGameState().w;
    // The exchange stores the new amount and yields the old one. Since `_shown` starts at -1, even
    // a first balance of 0 is written.
    if (!wallet || std::exchange(_shown, wallet->GetCoins()) == wallet->GetCoins()) return;
    Get<Engine::Label>()->SetText(ToText(_shown, "n0"));
}

}  // namespace Slots
