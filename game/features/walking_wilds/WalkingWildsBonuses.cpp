/*
 * Plays the walks of wild columns as two kinds of free spins. A claim queues a bonus if the spin
 * result has the list of spins for it, and hands over that result. `SetWalkingWildResult` converts
 * the result and `InitializeEvaluation` converts the rules into the form that `FreeSpinBonus`
 * plays. The bonus for free spins also extends itself: `Evaluate` works out the spins for a new
 * column, and `EvaluatingFinished` adds them.
 */
#include "game/features/walking_wilds/WalkingWildsBonuses.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/render/Picture.h"
#include "game/machine_view/BonusFrame.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/LastWinController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/slot/BonusController.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/WalkingWilds.h"

namespace Slots {

DESCRIBED(WalkingWildsSpinBonusConfig, FreeSpinBonusConfig);
DESCRIBED(WalkingWildsFreeSpinBonusConfig, FreeSpinBonusConfig);
DESCRIBED(WalkingWildsSpinBonus, FreeSpinBonus);
DESCRIBED(WalkingWildsFreeSpinBonus, FreeSpinBonus);

namespace {

using SpinModel::WalkingWildBonusEvaluation, SpinModel::WalkingWildBonusResult;
using WalkingSpins = SpinModel::List<SpinModel::SpinResult>;

const FeatureMappingAttribute<WalkingWildsSpinBonusConfig, WalkingWildsSpinBonus> walkMapping;
const FeatureMappingAttribute<WalkingWildsFreeSpinBonusConfig, WalkingWildsFreeSpinBonus> freeWalkMapping;

// The pointer to a member selects the list that decides about this bonus, so both bonuses share
// the code. A result with both lists queues both.
template <class Bonus>
BonusClaim ClaimWalk(BonusStep step, WalkingSpins WalkingWildBonusResult::*spins) {
    return BonusClaim(step, [spins](SlotGame& slotGame, const SpinModel::SpinResult& result) {
        if (result.WalkingWildResult && (*result.WalkingWildResult).*spins)
            QueueBonus(slotGame, typeid(Bonus), [&](IBonus& bonus) {
                // This cast relies on the `typeid` above: the queued bonus has to be of exactly
                // this type.
                static_cast<Bonus&>(bonus).SetWalkingWildResult(result.WalkingWildResult);
            });
    });
}
const BonusClaim walkClaim =
    ClaimWalk<WalkingWildsSpinBonus>(BonusStep::WalkingWildsSpin, &WalkingWildBonusResult::BonusSpins);
const BonusClaim freeWalkClaim =
    ClaimWalk<WalkingWildsFreeSpinBonus>(BonusStep::WalkingWildsFreeSpin, &WalkingWildBonusResult::FreeSpins);

// Both bonuses are played as free spins, so their result and their rules are converted to that form.
auto WalkAsFreeSpins(const WalkingSpins& spins, std::int32_t awarded, SpinModel::Int64 payout) {
    auto message = std::make_shared<SpinModel::FreeSpinBonusResult>();
    message->SpinResults = spins;
    message->Multiplier = 1;
    message->SpinsAwarded = awarded;
    message->TotalPayout = payout;
    return message;
}

auto WalkEvaluation(SpinModel::Text model, SpinModel::Text symbol, SpinModel::Int32 count,
                    std::int32_t spins) {
    auto evaluation = std::make_shared<SpinModel::FreeSpinsEvaluation>();
    evaluation->MathModelIdToSpin = std::move(model);
    evaluation->TriggerSymbolType = std::move(symbol);
    // The first 1 is the length of the list and the last 1 is the multiplier, so the rules contain
    // a single bonus.
    evaluation->FreeSpinBonuses.emplace(1, std::make_shared<SpinModel::FreeSpinBonus>(count, spins, 1));
    return evaluation;
}

std::int32_t ReelsToWalk(const SpinModel::MathModel& mathModel) {
    // The model has one window height for each reel, so five heights mean five reels. Throws if
    // the model has no heights.
    return std::int32_t(mathModel.ReelWindowHeights.value().size());
}

}  // namespace

// ---- The walk after a paid spin ----

void WalkingWildsSpinBonus::SetWalkingWildResult(const std::shared_ptr<WalkingWildBonusResult>& result) {
    // A null message stands for no walk. The list has to be tested here, because its size is read
    // below.
    if (!result || !result->BonusSpins) return SetMessage(nullptr);
    SetMessage(
        WalkAsFreeSpins(result->BonusSpins, std::int32_t(result->BonusSpins->size()), result->BonusPayout));
}

void WalkingWildsSpinBonus::InitializeEvaluation(Slots::SlotGame&, const SpinModel::MathModel& mathModel) {
    // The column already stands on the last reel, so it needs one spin less than there are reels:
    // four spins on five reels.
    if (const auto walking = MathModelExtensions::GetEvaluation<WalkingWildBonusEvaluation>(mathModel))
        SetFreeSpinsEvaluation(
            WalkEvaluation(walking->BonusMathModelName, "WILD", {}, ReelsToWalk(mathModel) - 1));
}

// ---- The free spins ----

void WalkingWildsFreeSpinBonus::SetWalkingWildResult(const std::shared_ptr<WalkingWildBonusResult>& result) {
    if (!result) return SetMessage(nullptr);
    // Awards only the spins of the first column, not the size of the list, because later columns
    // add their spins in `Evaluate`. On five reels this begins with 5.
    SetMessage(
        WalkAsFreeSpins(result->FreeSpins, SlotGame().ReelManager()->ReelCount(), result->FreeSpinPayout));
}

void WalkingWildsFreeSpinBonus::InitializeEvaluation(Slots::SlotGame&,
                                                     const SpinModel::MathModel& mathModel) {
    const auto walking = MathModelExtensions::GetEvaluation<WalkingWildBonusEvaluation>(mathModel);
    if (!walking) return;
    // One spin more than in the other bonus, because the column stays on the last reel during the
    // first spin: five spins on five reels.
    SetFreeSpinsEvaluation(WalkEvaluation(walking->FreeSpinMathModelName, walking->FreeSpinTriggerSymbolType,
                                          walking->FreeSpinTriggerSymbolCount, ReelsToWalk(mathModel)));
    // The configured limit is the one that `Evaluate` uses. A different limit in the model is only
    // logged, and a model without a limit is not compared.
    if (walking->MaxFreeSpins && walking->MaxFreeSpins != MaxFreeSpinCount())
        Engine::LogError("The walking wilds' maxFreeSpinCount is not that of the math model");
}

std::int32_t WalkingWildsFreeSpinBonus::MaxFreeSpinCount() const {
    // The cast holds because `freeWalkMapping` pairs this bonus with this type of config.
    return static_cast<const WalkingWildsFreeSpinBonusConfig&>(*Config()).MaxFreeSpinCount();
}

std::uint64_t WalkingWildsFreeSpinBonus::WinOfTriggeringSpin() const {
    // Once another bonus has been completed, this one no longer directly follows the triggering
    // spin and reports no win for it.
    return SlotGame().BonusController().BonusesCompleted > 0 ? 0 : FreeSpinBonus::WinOfTriggeringSpin();
}

bool WalkingWildsFreeSpinBonus::HasLandedAColumn() const {
    std::vector<std::uint32_t> stops;
    for (const auto& stop : *CurrentSpin()->InitialReelStops) stops.push_back(std::uint32_t(*stop));
    // The window comes from the stops of the spin and not from the symbols on show, because wilds
    // that a column has put on the reel would count there too.
    const auto window = SlotGame().ReelManager()->GetReelWindowFromStops(stops);
    // Only a full reel counts: three wilds out of three, but not two.
    return window && std::ranges::count(window->back(), "WILD") == std::ssize(window->back());
}

// Does not count the first spin, in which the column that has started the free spins still covers the last
// reel.
void WalkingWildsFreeSpinBonus::Evaluate() {
    // Reset for every spin, or the award of an earlier spin would be granted again.
    _retriggerSpinsAwarded = 0;
    if (SpinsPlayed() > 0 && HasLandedAColumn()) {
        // A new column needs one spin for each other reel, and the remaining spins already cover
        // part of that. With five reels and one spin left, 5 - 1 - 1 = 3 are needed.
        const int needed = SlotGame().ReelManager()->ReelCount() - 1 - int(RemainingSpins());
        const int allowed = MaxFreeSpinCount() - int(TotalSpinsObserved());
        // With a limit of 20 and 18 spins so far, only 2 of those 3 are added. The counts are
        // converted to `int` before subtracting, so that a negative difference ends as 0 instead
        // of wrapping around.
        _retriggerSpinsAwarded = std::uint32_t(std::max(0, std::min(needed, allowed)));
    }
    FreeSpinBonus::Evaluate();
}

void WalkingWildsFreeSpinBonus::EvaluatingFinished() {
    // The added spins raise the total, so the comparison below is left to a later spin without a
    // retrigger.
    if (CurrentSpinRetrigger()) {
        AddSpins(_retriggerSpinsAwarded);
        return AnnounceRetrigger(_retriggerSpinsAwarded);
    }
    SpinsPlayed() >= TotalSpinsObserved() ? ChangeState(FreeSpinStates::PreOutro) : WaitToSpin();
}

}  // namespace Slots
