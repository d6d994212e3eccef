/*
 * Turns an award of the pool into the label state and the text of a lamp.
 */
#include "game/bonuses/genie/GenieChooserBonusPick.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/spin_service/model/GenieGateway.h"

namespace Slots {

DESCRIBED(GenieChooserBonusPick, ChooserPick);

void GenieChooserBonusPick::SetValue(const SpinModel::GenieGatewayBonus& award) {
    enum LabelState { kBets, kPickem, kFreeSpins };
    const int bets = award.Payout.value_or(0), spins = award.FreeSpins.value_or(0);
    const bool isBets = spins == 0 && bets >= 1;
    // The order decides when several fields are set: a payout counts only without spins, and the
    // pickem flag goes before the spins. A payout of 10 gives "10x", 8 spins give "8", and a
    // pickem gives "0".
    const LabelState state = isBets                      ? kBets
                             : award.PickemBonus == true ? kPickem
                             : spins >= 1                ? kFreeSpins
                                                         : kBets;
    SetLabelState(state);
    for (const auto& label : TextValues)
        label->SetText(isBets ? Format("{0}x", bets) : ToText(state == kFreeSpins ? spins : 0));
}

}  // namespace Slots
