/*
 * Leads from a spin result to the flame game and back. After a paid spin, a claim queues
 * FlameBonus and gives it the result; in free spins, FlameFreeSpinBonus starts the game itself
 * once the reels have landed. Both go through FlameFeature::StartFlameFeature and carry on in the
 * callback that it runs at the end of the game.
 */
#include "game/bonuses/flames/FlameBonuses.h"

#include "engine/object/Described.h"
#include "game/bonuses/flames/FlameFeature.h"
#include "game/bonuses/flames/FlameGameController.h"
#include "game/core/numbers/Numbers.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ReelResultInfo.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/FlameBonus.h"

namespace Slots {

DESCRIBED(FlameBonusConfig, BaseMachineConfig);
DESCRIBED(FlameBonus, Engine::Component);
DESCRIBED(FlameFreeSpinBonusConfig, FreeSpinBonusConfig);
DESCRIBED(FlameFreeSpinBonus, FreeSpinBonus);

namespace {

// The rounds decide, not the payout: a flame result without BonusIterations starts no game.
bool StartsFlameGame(const SpinModel::SpinResult& spin) {
    return spin.FlameBonusResult && spin.FlameBonusResult->BonusIterations;
}

const FeatureMappingAttribute<FlameBonusConfig, FlameBonus> flameBonusMapping;
const BonusClaim flameClaim(BonusStep::Flame, [](SlotGame& slotGame, const SpinModel::SpinResult& result) {
    if (!StartsFlameGame(result)) return;
    const auto* freeSpins = slotGame.BonusFactory().GetAnyBonus<FlameFreeSpinBonus>();
    // Running free spins start the game from EnterSpinningFinished, so a bonus queued here as well
    // would play the same result twice.
    if (freeSpins && freeSpins->IsRunning()) return;
    // FlameBonus never activates by itself, and its BonusStart reads the result from this field,
    // so the claim has to fill it in.
    QueueBonus(slotGame, typeid(FlameBonus), [&](IBonus& bonus) {
        static_cast<FlameBonus&>(bonus).FlameBonusResult = result.FlameBonusResult;
    });
});

const FeatureMappingAttribute<FlameFreeSpinBonusConfig, FlameFreeSpinBonus> flameFreeSpinsMapping;
const PlaysFreeSpins<FlameFreeSpinBonus> flameFreeSpinsClaim(FreeSpinPlayer::Flame,
                                                             &FreeSpinBonus::SetMessage);

}  // namespace

// ---- After a paid spin ----

void FlameBonus::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                            std::shared_ptr<BaseMachineConfig>) {
    _slotGame = &slotGame;
}

FlameGameController& FlameBonus::FlameGameController() const {
    return FlameFeature::Of(*_slotGame).FlameGameController();
}

void FlameBonus::BonusStart() {
    // The call returns while the game is still being played; BonusEnd runs when the game is over.
    FlameFeature::Of(*_slotGame).StartFlameFeature(FlameBonusResult, Engine::Tied(this, [this] {
                                                       BonusEnd();
                                                   }));
}

void FlameBonus::BonusEnd() {
    // Emptying the field keeps this result from being paid again. A missing result or payout ends
    // the bonus with a win of 0.
    const auto played = std::exchange(FlameBonusResult, nullptr);
    Ended(std::uint64_t(played ? played->TotalPayout.value_or(0) : 0));
}

// ---- In free spins ----

FlameGameController& FlameFreeSpinBonus::FlameGameController() const {
    return FlameFeature::Of(SlotGame()).FlameGameController();
}

void FlameFreeSpinBonus::BonusStart() {
    // Set before the base class starts, so that the claim above already sees the free spins as
    // running during that start.
    _isRunning = true;
    FreeSpinBonus::BonusStart();
}

void FlameFreeSpinBonus::BonusEnd() {
    _isRunning = false;
    FreeSpinBonus::BonusEnd();
}

void FlameFreeSpinBonus::EnterSpinningFinished() {
    // The base step is only put off: without a flame game it runs at once, otherwise as the
    // callback after the game.
    if (!StartsFlameGame(*CurrentSpin())) return FreeSpinBonus::EnterSpinningFinished();
    FlameFeature::Of(SlotGame())
        .StartFlameFeature(CurrentSpin()->FlameBonusResult,
                           Engine::Tied(this, [this] { FreeSpinBonus::EnterSpinningFinished(); }));
}

// The flame game has told its own win already.
ReelsResultType FlameFreeSpinBonus::GetReelsResultPayoutType() const {
    // Only paylines and scatters are weighed against the bet, so a flame payout of 500 beside
    // lines worth 20 does not raise the result type.
    return ReelResultInfo::GetReelsResultPayoutType(
        GameUtils::Convert(CalculateReward(CurrentSpin()->PaylineResults, CurrentSpin()->ScatterResults)),
        GameUtils::Convert(SlotGame().CurrentBetAmount()));
}

FreeSpinStates FlameFreeSpinBonus::LinesOrNext() const {
    const auto& flames = CurrentSpin()->FlameBonusResult;
    // A flame payout leads to RewardPaylines whatever the base class would choose. An absent
    // payout compares as not greater than 0 and leaves the choice to the base class.
    return flames && flames->TotalPayout > 0 ? FreeSpinStates::RewardPaylines : FreeSpinBonus::LinesOrNext();
}

}  // namespace Slots
