/*
 * Lets free spins give way to a ride and go on after it. When a spin with the arrow has been
 * evaluated and a bonus is waiting, `EvaluatingFinished` pauses the free spins and starts that
 * bonus; `Resume` later makes up for the step that was put off. `_pausedForDozuzozuvRespin` links
 * the two. The reward figures are given without the win of the ride.
 */
#include "game/bonuses/expanding_reels/DozuzozuvFreeSpinBonus.h"

#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/core/numbers/Numbers.h"
#include "game/features/expanding_wilds/DozuzozuvMysterySymbol.h"
#include "game/slot/BonusController.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ReelResultInfo.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/Dozuzozuv.h"

namespace Slots {

DESCRIBED(DozuzozuvFreeSpinBonusConfig, FreeSpinBonusConfig);
DESCRIBED(DozuzozuvFreeSpinBonus, FreeSpinBonus);
static const FeatureMappingAttribute<DozuzozuvFreeSpinBonusConfig, DozuzozuvFreeSpinBonus> freeRidesMapping;
static const PlaysFreeSpins<DozuzozuvFreeSpinBonus> freeRidesClaim(FreeSpinPlayer::Dozuzozuv,
                                                                   &FreeSpinBonus::SetMessage);

constexpr const char* kCoinLoop = "scatter_pay_coin_loop_event";

// ---- The ride ----

void DozuzozuvFreeSpinBonus::EvaluatingFinished() {
    BonusController& bonuses = SlotGame().BonusController();
    if (!PointsUp(CurrentSpin().get()) || bonuses.TriggeredBonuses().empty())
        return FreeSpinBonus::EvaluatingFinished();
    // Set before the calls below, so that a `Resume` that follows from them takes the way back
    // from a ride.
    _pausedForDozuzozuvRespin = true;
    bonuses.PauseActiveBonus();
    bonuses.StartNextBonus();
}

void DozuzozuvFreeSpinBonus::Resume() {
    // Reading the flag also clears it, so a later pause for another reason resumes in the usual
    // way.
    if (!std::exchange(_pausedForDozuzozuvRespin, false)) return FreeSpinBonus::Resume();
    ResumeWithoutStateChange();
    // Calls the base class directly: the override would look at the same spin with its arrow
    // again, and could pause once more.
    FreeSpinBonus::EvaluatingFinished();
}

// The last free spin is not cut short, because a ride may follow it.
void DozuzozuvFreeSpinBonus::ForceNextSpin() {
    if (RemainingSpins() > 0) FreeSpinBonus::ForceNextSpin();
}

// ---- For the bars ----

FreeSpinBonusState DozuzozuvFreeSpinBonus::GetFreeSpinBonusState() const {
    FreeSpinBonusState state = FreeSpinBonus::GetFreeSpinBonusState();
    if (!CurrentSpin() || !CurrentSpin()->DozuzozuvResult) return state;
    std::uint64_t ride = 0;
    if (const auto& spins = CurrentSpin()->DozuzozuvResult->DozuzozuvBonusSpins)
        for (const auto& spin : *spins) ride += spin ? std::uint64_t(spin->TotalPayout.value_or(0)) : 0;
    // The amounts are unsigned, so no more is taken off than is there. A total of 1200 with a ride
    // of 500 becomes 700, while a last reward of 300 becomes 0 instead of wrapping round.
    state.TotalReward -= std::min(ride, state.TotalReward);
    state.LastReward -= std::min(ride, state.LastReward);
    return state;
}

ReelsResultType DozuzozuvFreeSpinBonus::GetReelsResultPayoutType() const {
    // Rates the spin by its own win against the bet, so a rich ride does not make the spin before
    // it look like a big win.
    return ReelResultInfo::GetReelsResultPayoutType(GameUtils::Convert(GetFreeSpinBonusState().LastReward),
                                                    GameUtils::Convert(SlotGame().CurrentBetAmount()));
}

// ---- The end ----

void DozuzozuvFreeSpinBonus::EndDialogDisplayed() { AudioManager::Instance()->TriggerLoopedSFX(kCoinLoop); }

void DozuzozuvFreeSpinBonus::OnFreeSpinsEndDialogClosed() {
    // The loop was started when the end dialog was displayed and has to be stopped here.
    AudioManager::Instance()->StopSound(kCoinLoop);
    FreeSpinBonus::OnFreeSpinsEndDialogClosed();
}

}  // namespace Slots
