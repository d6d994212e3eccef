/*
 * Places the won amount beside the first cell of the current line, and decides later whether it
 * may be seen. Creation fills in position, text and colour from the payline manager's current
 * result, and the start step shows the tag only if this succeeded and no other amount is on the
 * canvas.
 */
#include "game/slot/paylines/PaylineWinAmount.h"

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/slot/paylines/PaylinesConfig.h"

namespace Slots {

using Engine::Component;
DESCRIBED(PaylineWinAmount, Component);

// The line's cells are highlighted before the line is created, so their positions are known here.
void PaylineWinAmount::OnCreated() {
    const auto machine = SlotsEngineGetCurrentGame();
    const auto result = machine ? machine->PaylineManager()->CurrentPaylineResult() : nullptr;
    if (!result || !result->Payline || result->Payline->empty()) return;
    const bool isFromTheRight = result->Direction == "RightToLeft";
    // The first cell of a line from the right is on the last reel: with 5 entries, reel 4.
    const int reel = isFromTheRight ? int(result->Payline->size()) - 1 : 0;
    const int row = (*result->Payline)[std::size_t(reel)].value_or(0);
    const PaylineIndicator* cell = machine->PaylineManager()->GetPaylineIndicator(reel, row);
    if (!cell) return;
    // The template's offset must be read before the object is moved below. Its x is mirrored for
    // lines from the right, so (-1, 0) becomes (1, 0).
    const Engine::Vector way = Host().place.position * Engine::Vector(isFromTheRight ? -1 : 1, 1);
    Host().SetWorldPosition(cell->Host().WorldPosition() + way);
    _label->SetText(ToText(result->CompoundPayout.value_or(result->Payout.value_or(0)), "n0"));
    const auto& lines = machine->Config()->PaylinesConfig();
    if (_tinted && lines) _tinted->SetColor(lines->ColorOf(result->PaylineIndex.value_or(0)));
    _hasAmount = true;
}

// By now the previous lines are gone, and all lines that are shown together exist.
void PaylineWinAmount::OnStarted() {
    const auto* canvas = GetInParents<Engine::Canvas>();
    // A count of 1 means that this amount is the only one.
    _tag->SetActive(_hasAmount && canvas && canvas->Host().GetAllInChildren<PaylineWinAmount>().size() == 1);
}

}  // namespace Slots
