/*
 * Gives `MODEL` the bases and members of the mystery door records.
 */
#include "game/spin_service/model/MysteryDoors.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(MysteryDoorBonusEvaluation, (Evaluation),
      (TriggerSymbolCount, TriggerSymbolType, BonusTypeWeights, FreeSpinCount, MathModelIdToSpin,
       PickemLevels));
// The upper limit is exclusive: a random prize with `PrizeMin` 2 and `PrizeMax` 5 is 2, 3 or 4.
MODEL(MysteryDoorPickemPick, (), (PrizeMin, PrizeMax, PrizeAbsolute, PrizeType, Count));
MODEL(MysteryDoorPickResult, (), (PickLevelResults, TotalPayout));
MODEL(MysteryDoorPickResultPrize, (), (Payout, PrizeType));
MODEL(MysteryDoorConfiguration, (), (BonusType, PickemSelectConfiguration));

}  // namespace Slots::SpinModel
