/*
 * Gives `MODEL` the bases and members of the offer bonus records.
 */
#include "game/spin_service/model/RuvezIvuv.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(RuvezIvuvChoiceEvaluation, (Evaluation),
      (FreeSpinMathModelId, SpinsAwarded, PickChances, PickPrizeTables, PickMultipliers));
// `SpinContinueState` carries this, so it comes back with the player's choice.
MODEL(RuvezIvuvContinueState, (), (FirstChoice, CurrentOffer, PickAttempt));
MODEL(RuvezIvuvPickResult, (), (PickAttempt, PrizeValues, MultiplierValue, CurrentOffer, TotalPayout));

}  // namespace Slots::SpinModel
