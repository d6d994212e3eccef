#pragma once

#include <boost/describe/class.hpp>

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Slots {

namespace SpinModel {
struct FlameBonusConfiguration;
struct MysteryDoorConfiguration;
}  // namespace SpinModel
struct DebugConfig;

// Results that a test spin forces on one tier of the advancing wheel. An index is used only if its flag is
// set.
struct AdvancingWheelTierConfig {
    bool SetTierIndex = false;
    std::int32_t TierIndex = 0;
    bool SetSequenceIndex = false;
    std::int32_t SequenceIndex = 0;
};
BOOST_DESCRIBE_STRUCT(AdvancingWheelTierConfig, (),
                      (SetTierIndex, TierIndex, SetSequenceIndex, SequenceIndex))

// A machine's request to the spin service: one spin at a bet. A test spin also sets the stops, and can then
// force further results.
struct RequestSpinMessage {
    std::optional<std::string> MachineName;
    std::uint32_t BetIndex = 0;
    std::optional<std::uint32_t> BetLines;  // absent on a machine without lines

    std::optional<std::vector<std::int32_t>> Stops;  // indexed by reel; if present, this is a test spin
    std::optional<std::string> MathModelName;
    std::optional<std::string> ReelSetName;
    std::optional<std::int32_t> WeightedReelWindowReplacementIndex;
    std::optional<std::int32_t> FreeSpinsWinIndex;
    std::optional<std::int32_t> ZandrelWatermarkPoolIndex;
    std::optional<std::int32_t> WeightedTieredBonusIndex;
    std::shared_ptr<SpinModel::MysteryDoorConfiguration> MysteryDoorConfiguration;
    std::shared_ptr<SpinModel::FlameBonusConfiguration> FlameBonusConfiguration;
    std::optional<std::vector<AdvancingWheelTierConfig>> AdvancingWheelConfigurations;
    std::optional<std::int32_t> VedozOvAzazovBonusIndex;
    std::optional<std::int32_t> GenieGatewayBonusIndex;
    std::optional<std::int32_t> SideReelTreasureSymbolIndex;
    std::optional<std::int32_t> SideReelTreasureBonusIndex;
    std::optional<std::int32_t> SimpleWeightedMultiplierIndex;
    std::optional<std::int32_t> VuzezezoDaVavWatermarkPoolIndex;
    std::optional<std::int32_t> DozuzozuvBonusForceArrows;
    std::shared_ptr<Slots::DebugConfig> DebugConfig;  // forces results of the free spins

    std::string ToString() const;  // for logs
};

}  // namespace Slots
