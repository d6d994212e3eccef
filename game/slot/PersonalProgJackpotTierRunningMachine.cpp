/*
 * Works out a personal jackpot's growth and limits from the bet at a given index of the running
 * machine.
 */
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/machines/PersonalProgJackpotTier.h"
#include "game/state/machines/SlotsGSMachineState.h"

// The members of a personal jackpot's tier that depend on the bets of the running machine.
namespace Slots {

static std::int64_t BetAt(std::uint32_t betIndex) {
    const auto machine = SlotsEngineGetCurrentGame();
    // Without a machine the bet counts as 0, so a limit that is a multiple of the bet becomes 0,
    // not the fixed `min` or `max`.
    return machine ? std::int64_t(machine->GetBetAmount(betIndex)) : 0;
}

float PersonalProgJackpotTier::CoinsPerSecond(std::uint32_t betIndex) const {
    if (accRate == "perSecond" && coinInc >= 1) return float(coinInc);
    return percentInc / 100 * float(maxMult - minMult) * float(BetAt(betIndex));
}
std::int64_t PersonalProgJackpotTier::MinCoinValue(std::uint32_t betIndex) const {
    // With a `minMult` of 10 and a bet of 500, the minimum is 5000.
    return accRate != SlotsGSMachineState::PER_SPIN && minMult != 0 ? minMult * BetAt(betIndex) : min;
}
std::int64_t PersonalProgJackpotTier::MaxCoinValue(std::uint32_t betIndex) const {
    return accRate != SlotsGSMachineState::PER_SPIN && maxMult != 0 ? maxMult * BetAt(betIndex) : max;
}

}  // namespace Slots
