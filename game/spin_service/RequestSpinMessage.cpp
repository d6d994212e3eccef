/*
 * Registers the spin request and its wheel tiers as JSON records and prints a request as
 * unindented JSON.
 */
#include "game/spin_service/RequestSpinMessage.h"

#include "game/core/json/Record.h"
#include "game/core/json/RecordType.h"

namespace Slots {

// Needs no member list here, because the header describes this struct with BOOST_DESCRIBE_STRUCT.
RECORD(AdvancingWheelTierConfig);
// The member list of the record, which ToString depends on through ToJson.
RECORD(RequestSpinMessage, (),
       (MachineName, BetIndex, BetLines, Stops, MathModelName, ReelSetName,
        WeightedReelWindowReplacementIndex, FreeSpinsWinIndex, ZandrelWatermarkPoolIndex,
        WeightedTieredBonusIndex, MysteryDoorConfiguration, FlameBonusConfiguration,
        AdvancingWheelConfigurations, VedozOvAzazovBonusIndex, GenieGatewayBonusIndex,
        SideReelTreasureSymbolIndex, SideReelTreasureBonusIndex, SimpleWeightedMultiplierIndex,
        VuzezezoDaVavWatermarkPoolIndex, DozuzozuvBonusForceArrows));

std::string RequestSpinMessage::ToString() const { return ToJson(*this, {.indented = false}); }

}  // namespace Slots
