/*
 * Lists the JSON fields of the bonus with several machines; the result holds one record for each
 * bonus spin, which in turn holds one spin result for each machine.
 */
#include "game/spin_service/model/ZandrelBonus.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(ZandrelEvaluation, (Evaluation),
      (MathModelIdToSpin, TriggerSymbolType, StartingActiveMachines, RequiredObservedWatermarks,
       ZandrelBonuses, ZandrelWatermarkPool));
MODEL(ZandrelBonusResult, (),
      (SymbolType, SymbolCount, TotalPayout, Multiplier, ZandrelBonusSpins,
       CollectionSymbolsToActivateMachines));
MODEL(ZandrelBonusSpin, (),
      (ObservedCollectionSymbols, CumulativeCollectionSymbols, MachineActivated, TotalPayout, SpinResults));

}  // namespace Slots::SpinModel
