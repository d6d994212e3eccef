/*
 * Places the label on the middle winning cell of the current payline and writes the payout, once,
 * when the component is created.
 */
#include "game/wins/paylines/PaylineWinAmount.h"

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/machine_view/SlotsEngine.h"
#include "game/slot/SlotGame.h"
#include "game/wins/PaylineManager.h"

namespace Slots {

using Engine::Component;
DESCRIBED(PaylineWinAmount, Component);

// The line's cells are lit before it is drawn.
void PaylineWinAmount::OnCreated() {
    const auto machine = SlotsEngineGetCurrentGame();
    const auto result = machine ? machine->PaylineManager()->CurrentPaylineResult() : nullptr;
    if (!result || !result->Payline) return;
    const int reels = int(result->Payline->size()), middle = result->SymbolCount.value_or(1) / 2;
    // With 5 reels and 3 symbols `middle` is 1, so the label stands on reel 1, or on 5 - 1 - 1 = 3
    // if the line runs from the right.
    const int reel = result->Direction == "RightToLeft" ? reels - 1 - middle : middle;
    if (reel < 0 || reel >= reels) return;
    const int row = (*result->Payline)[std::size_t(reel)].value_or(0);
    const PaylineIndicator* cell = machine->PaylineManager()->GetPaylineIndicator(reel, row);
    auto* label = Get<Engine::Label>();
    if (!cell || !label) return;
    // The label's own position serves as an offset from the cell.
    Host().SetWorldPosition(cell->Host().WorldPosition() + Host().place.position);
    // A compound payout takes precedence over the plain one.
    label->SetText(ToText(result->CompoundPayout.value_or(result->Payout.value_or(0)), "n0"));
}

}  // namespace Slots
