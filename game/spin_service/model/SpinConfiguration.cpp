/*
 * Gives `MODEL` the members of the forced results and of the state of a waiting spin.
 */
#include "game/spin_service/model/SpinConfiguration.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

// Keep an absent index absent: 0 is an index too and would force an entry instead of leaving the
// draw to the service.
MODEL(SpinConfiguration, (),
      (Stops, ReelSetName, IsFreeSpin, FreeSpinsConfiguration, ZandrelWatermarkPoolIndex,
       WeightedReelWindowReplacementIndex, ZaviruFreeSpinSequenceIndex, WeightedTieredBonusIndex,
       FlameBonusConfiguration, MysteryDoorConfiguration, VedozOvAzazovBonusIndex, GenieGatewayBonusIndex,
       SideReelTreasureSymbolIndex, SideReelTreasureBonusIndex, SimpleWeightedMultiplierIndex,
       FreeSpinsRampingMultiplierRetrigger, VuzezezoDaVavWatermarkPoolIndex, AdvancingWheelConfigurations,
       DozuzozuvBonusForceArrows, StampingSymbolsIndex));
// Includes the configuration, so forced results are still known after the choice.
MODEL(SpinContinueState, (),
      (MathModelId, BetAmount, BetLines, SpinConfiguration, IsTestSpin, RuvezIvuvState));

}  // namespace Slots::SpinModel
