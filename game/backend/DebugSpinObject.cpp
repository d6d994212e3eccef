/*
 * Builds a JSON object from a spin request, where apart from the stops a key appears only if the
 * request has set its part. Plain optional numbers go through the table `kIndices`, while larger
 * parts are built by a helper or in place. DebugSpinObject collects them all and hands the result
 * over as GSData.
 */
#include "game/backend/DebugSpinObject.h"

#include "game/core/json/Record.h"
#include "game/spin_service/DebugConfig.h"
#include "game/spin_service/RequestSpinMessage.h"
#include "game/spin_service/model/FlameBonus.h"
#include "game/spin_service/model/MysteryDoors.h"
#include "game/spin_service/model/Positions.h"
#include "services/backend/client/GSData.h"

namespace Slots {
namespace {

using boost::json::object;
using Message = RequestSpinMessage;

// Pairs each JSON key with the member that fills it, so a further optional number needs only a new
// row. Key and member can differ, as with `zaviruFreeSpinSequenceIndex` and `FreeSpinsWinIndex`,
// so neither can be derived from the other.
constexpr std::pair<const char*, std::optional<std::int32_t> Message::*> kIndices[] = {
    {"weightedReelWindowReplacementIndex", &Message::WeightedReelWindowReplacementIndex},
    {"zaviruFreeSpinSequenceIndex", &Message::FreeSpinsWinIndex},
    {"zandrelWatermarkPoolIndex", &Message::ZandrelWatermarkPoolIndex},
    {"weightedTieredBonusIndex", &Message::WeightedTieredBonusIndex},
    {"vedozOvAzazovBonusIndex", &Message::VedozOvAzazovBonusIndex},
    {"genieGatewayBonusIndex", &Message::GenieGatewayBonusIndex},
    {"sideReelTreasureSymbolIndex", &Message::SideReelTreasureSymbolIndex},
    {"sideReelTreasureBonusIndex", &Message::SideReelTreasureBonusIndex},
    {"simpleWeightedMultiplierIndex", &Message::SimpleWeightedMultiplierIndex},
    {"vuzezezoDaVavWatermarkPoolIndex", &Message::VuzezezoDaVavWatermarkPoolIndex},
    {"dozuzozuvBonusForceArrows", &Message::DozuzozuvBonusForceArrows},
};

// The backend expects an empty entry at the end of the list.
object FreeSpins(const DebugConfig& config, const Message& message) {
    // The array is a separate one, so the added entry does not get into the configuration. Two
    // stops in the configuration give three entries here, the last being [].
    auto stops = ToJsonValue(config.FreeSpinStops).as_array();
    stops.emplace_back(boost::json::array());
    return {{"firstStops", std::move(stops)},
            {"lastStops", boost::json::array()},
            {"reelSetName", config.FreeSpinReelSetName.empty() ? ToJsonValue(message.ReelSetName)
                                                               : ToJsonValue(config.FreeSpinReelSetName)}};
}

object FlameMarks(const SpinModel::FlameBonusConfiguration& configuration) {
    boost::json::array positions;
    // Without positions the key is still written, with an empty array.
    if (configuration.FlameMarkPositions)
        for (const auto& position : *configuration.FlameMarkPositions)
            positions.push_back({{"X", ToJsonValue(position->X)}, {"Y", ToJsonValue(position->Y)}});
    return {{"flameMarkPositions", std::move(positions)}};
}

// The flags tell an index of 0 from one that is not set: a set tier index of 0 gives {"tierIndex":
// 0}. A configuration with neither flag still adds an empty object, so later entries keep their
// place in the list.
boost::json::array WheelTiers(const std::vector<AdvancingWheelTierConfig>& configurations) {
    boost::json::array tiers;
    for (const auto& configuration : configurations) {
        object tier;
        if (configuration.SetTierIndex) tier["tierIndex"] = configuration.TierIndex;
        if (configuration.SetSequenceIndex) tier["sequenceIndex"] = configuration.SequenceIndex;
        tiers.push_back(std::move(tier));
    }
    return tiers;
}

}  // namespace

Services::GSData DebugSpinObject(const Message& message) {
    object spin{{"stops", ToJsonValue(message.Stops)}};
    if (const auto& config = message.DebugConfig; config && !config->FreeSpinStops.empty())
        spin["freeSpinsConfiguration"] = FreeSpins(*config, message);
    // An unset name and an empty one are treated alike, and neither is written.
    if (!message.MathModelName.value_or("").empty()) spin["MathModelOverride"] = *message.MathModelName;
    if (!message.ReelSetName.value_or("").empty()) spin["ReelSetName"] = *message.ReelSetName;
    // Tests whether the optional holds a value, not the value itself, so a forced index of 0 is
    // written.
    for (const auto& [name, index] : kIndices)
        if (message.*index) spin[name] = *(message.*index);
    // Boost.JSON turns such a braced list into an object, not an array, because each element is a
    // pair that begins with a string.
    if (const auto& doors = message.MysteryDoorConfiguration)
        spin["mysteryDoorConfiguration"] = {
            {"bonusType", ToJsonValue(doors->BonusType)},
            {"pickemSelectConfiguration", ToJsonValue(doors->PickemSelectConfiguration)}};
    if (const auto& flames = message.FlameBonusConfiguration)
        spin["flameBonusConfiguration"] = FlameMarks(*flames);
    if (const auto& wheels = message.AdvancingWheelConfigurations)
        spin["advancingWheelConfigurations"] = WheelTiers(*wheels);
    return spin;
}

}  // namespace Slots
