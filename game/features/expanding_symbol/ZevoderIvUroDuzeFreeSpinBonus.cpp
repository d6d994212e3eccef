/*
 * Leads each free spin past its line wins to `RewardFeature`, and from there to the celebration of
 * a big win or to the end of the spin. A spin without line wins goes to `RewardFeature` directly.
 */
#include "game/features/expanding_symbol/ZevoderIvUroDuzeFreeSpinBonus.h"

#include "engine/object/Described.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ReelResultInfo.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotGame.h"
#include "game/slot/paylines/PaylineManager.h"

namespace Slots {

DESCRIBED(ZevoderIvUroDuzeFreeSpinBonusConfig, FreeSpinBonusConfig);
DESCRIBED(ZevoderIvUroDuzeFreeSpinBonus, FreeSpinBonus);

static const FeatureMappingAttribute<ZevoderIvUroDuzeFreeSpinBonusConfig, ZevoderIvUroDuzeFreeSpinBonus>
    expandingFreeSpinsMapping;
static const PlaysFreeSpins<ZevoderIvUroDuzeFreeSpinBonus> expandingFreeSpinsClaim(
    FreeSpinPlayer::ZevoderIvUroDuze, &FreeSpinBonus::SetMessage);

void ZevoderIvUroDuzeFreeSpinBonus::ForceNextSpin() { SlotGame().PaylineManager()->Skip(); }

FreeSpinBonusState ZevoderIvUroDuzeFreeSpinBonus::GetFreeSpinBonusState() const {
    FreeSpinBonusState state = FreeSpinBonus::GetFreeSpinBonusState();
    // The base class fills in the state; only these two values are overridden, so a caller sees no
    // matching reels and no line wins.
    state.AllReelsMatch = false;
    state.PaylineResultCount = 0;
    return state;
}

FreeSpinStates ZevoderIvUroDuzeFreeSpinBonus::LinesOrNext() const {
    return SpinModel::HasAny(CurrentSpin()->PaylineResults) ? FreeSpinStates::RewardPaylines
                                                            : FreeSpinStates::RewardFeature;
}

void ZevoderIvUroDuzeFreeSpinBonus::EnterRewardPaylines() {
    // Without lines no cycle would be played, so none could end and move the spin on.
    if (!SpinModel::HasAny(CurrentSpin()->PaylineResults)) return ChangeState(FreeSpinStates::RewardFeature);
    SlotGame().PaylineManager()->PlayPaylineCycle(CurrentSpin()->PaylineResults);
}

// Goes on even while the bonus is paused. The payline cycles of the base game and of the feature end here
// too, so the current state decides.
void ZevoderIvUroDuzeFreeSpinBonus::HandlePaylineCycleComplete() {
    GoOn(FreeSpinStates::RewardPaylines, FreeSpinStates::RewardFeature);
}

void ZevoderIvUroDuzeFreeSpinBonus::EnterRewardFeature() {
    // The celebration is a detour: `OnBigWinComplete` leads from `BigWin` to `EvaluatingFinished`
    // as well.
    ChangeState(IsBigWin(_reelResultType) ? FreeSpinStates::BigWin : FreeSpinStates::EvaluatingFinished);
}

}  // namespace Slots
