/*
 * Registers the flame bonus for JSON: its rules, its result with the single flame spins, and its
 * forced positions.
 */
#include "game/spin_service/model/FlameBonus.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(FlameBonusEvaluation, (Evaluation),
      (FlameMarkChance, WeightedFixedPay, FlameChance, FlameMarkTriggerCount, FlameBonusSpins));
MODEL(FlameBonusResult, (),
      (FlameMarkPositions, BonusIterations, ReelWindowPayoutsInitial, ReelWindowPayoutsFinal,
       FlamePositionsFinal, TotalPayout));
MODEL(FlameBonusIterationResult, (), (FlamePositions, MeltPositions, ReelWindowPays));
// A RequestSpinMessage can carry this record, to force the positions in a test spin.
MODEL(FlameBonusConfiguration, (), (FlameMarkPositions, BonusFlamePositions));

}  // namespace Slots::SpinModel
