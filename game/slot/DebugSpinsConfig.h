/*
 * Holds the authored settings for forced spins, and gives read access to them. A
 * `DebugSpinsConfig` groups shared `SpinConfig` entries into two lists, one for the base game and
 * one for the free spin bonus. The classes have no setters and check nothing, so whoever reads
 * them has to deal with missing or unsuitable values.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "game/reels/BaseMachineConfig.h"
#include "game/spin_service/RequestSpinMessage.h"

namespace Slots {

// A spin that developers can force on a machine. The values have the same meaning as the members of
// `RequestSpinMessage` with the same names.
class SpinConfig : public BaseMachineConfig {
public:
    const std::string& Name() const { return _name; }
    std::int32_t Repeat() const { return _repeat; }
    std::int32_t BetIndex() const { return _betIndex; }

    // Empty if none were authored. The reference is valid only as long as this configuration
    // lives, as with the other getters that return one.
    const std::vector<std::int32_t>& ReelStops() const { return _reelStops; }
    const std::string& MathModelName() const { return _mathModelName; }
    const std::string& ReelSetName() const { return _reelSetName; }

    std::int32_t ZaviruFreeSpinSequenceIndex() const { return _zaviruFreeSpinSequenceIndex; }
    std::int32_t WeightedReelWindowReplacementIndex() const { return _weightedReelWindowReplacementIndex; }
    std::int32_t WeightedTieredBonusIndex() const { return _weightedTieredBonusIndex; }
    // Null if nothing was authored, so check it before use; the same goes for
    // `FlameBonusConfiguration`. The static type is only the base class, and the real one has to
    // be found at run time.
    const std::shared_ptr<BaseMachineConfig>& MysteryDoorConfiguration() const {
        return _mysteryDoorConfiguration;
    }
    const std::shared_ptr<BaseMachineConfig>& FlameBonusConfiguration() const {
        return _flameBonusSpinConfig;
    }
    // The tiers are held by value, so unlike the two configurations above an entry can't be null,
    // but the list can be empty.
    const std::vector<AdvancingWheelTierConfig>& AdvancingWheelConfiguration() const {
        return _advancingWheelSpinConfig;
    }
    std::int32_t VedozOvAzazovBonusIndex() const { return _vedozOvAzazovBonusIndex; }
    std::int32_t GenieGatewayBonusIndex() const { return _genieGatewayBonusIndex; }
    std::int32_t SideReelTreasureSymbolIndex() const { return _sideReelTreasureSymbolIndex; }
    std::int32_t SideReelTreasureBonusIndex() const { return _sideReelTreasureBonusIndex; }
    std::int32_t SimpleWeightedMultiplierIndex() const { return _simpleWeightedMultiplierIndex; }
    std::int32_t VuzezezoDaVavWatermarkPoolIndex() const { return _vuzezezoDaVavWatermarkPoolIndex; }
    std::int32_t DozuzozuvBonusForceArrows() const { return _dozuzozuvBonusForceArrows; }

private:
    std::string _name;
    // This and the other numbers default to 0, so a value that was left out looks the same as an
    // authored 0.
    std::int32_t _repeat = 0;
    std::vector<std::int32_t> _reelStops;
    std::string _mathModelName, _reelSetName;
    std::int32_t _zaviruFreeSpinSequenceIndex = 0;
    std::int32_t _weightedReelWindowReplacementIndex = 0;
    std::int32_t _weightedTieredBonusIndex = 0;
    std::shared_ptr<BaseMachineConfig> _mysteryDoorConfiguration, _flameBonusSpinConfig;
    std::vector<AdvancingWheelTierConfig> _advancingWheelSpinConfig;
    std::int32_t _betIndex = 0;
    std::int32_t _vedozOvAzazovBonusIndex = 0;
    std::int32_t _genieGatewayBonusIndex = 0;
    std::int32_t _sideReelTreasureSymbolIndex = 0, _sideReelTreasureBonusIndex = 0;
    std::int32_t _simpleWeightedMultiplierIndex = 0;
    std::int32_t _vuzezezoDaVavWatermarkPoolIndex = 0;
    std::int32_t _dozuzozuvBonusForceArrows = 0;

    // Lists all the fields above. A new field has to be added here too, or it stays outside the
    // authored data and keeps its default.
    AUTHORED(SpinConfig, _name, _repeat, _reelStops, _mathModelName, _reelSetName,
             _zaviruFreeSpinSequenceIndex, _weightedReelWindowReplacementIndex, _weightedTieredBonusIndex,
             _mysteryDoorConfiguration, _flameBonusSpinConfig, _advancingWheelSpinConfig, _betIndex,
             _vedozOvAzazovBonusIndex, _genieGatewayBonusIndex, _sideReelTreasureSymbolIndex,
             _sideReelTreasureBonusIndex, _simpleWeightedMultiplierIndex, _vuzezezoDaVavWatermarkPoolIndex,
             _dozuzozuvBonusForceArrows)
};

// The forced spins that the developers' menu offers for a machine.
class DebugSpinsConfig : public BaseMachineConfig {
public:
    // Either list may be empty, and its entries are shared pointers, so a reader can keep a spin
    // beyond the life of this configuration.
    const std::vector<std::shared_ptr<SpinConfig>>& BaseGameDebugSpins() const { return _baseGameDebugSpins; }
    const std::vector<std::shared_ptr<SpinConfig>>& FreeSpinBonusDebugSpins() const {
        return _freeSpinBonusDebugSpins;
    }

private:
    std::vector<std::shared_ptr<SpinConfig>> _baseGameDebugSpins, _freeSpinBonusDebugSpins;

    AUTHORED(DebugSpinsConfig, _baseGameDebugSpins, _freeSpinBonusDebugSpins)
};

// Adds no data to its base. It is a type of its own, which lets code that chooses by class, such
// as `FeatureType`, tell it from other configurations.
class DebugSpinsFreeSpinBonusConfig : public BaseMachineConfig {};

}  // namespace Slots
