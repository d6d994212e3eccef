#pragma once

#include "game/spin_service/model/SpinModel.h"

namespace Slots::SpinModel {

struct AdvancingWheelConfiguration;
struct FlameBonusConfiguration;
struct FreeSpinsConfiguration;
struct MysteryDoorConfiguration;
struct RuvezIvuvContinueState;

// Results that a test spin forces. The service draws all absent values at random. An index refers to an entry
// of the table in the math model.
struct SpinConfiguration {
    Values<Int32> Stops;
    Text ReelSetName;
    Flag IsFreeSpin;
    std::shared_ptr<SpinModel::FreeSpinsConfiguration> FreeSpinsConfiguration;
    Int32 ZandrelWatermarkPoolIndex;
    Int32 WeightedReelWindowReplacementIndex;
    Int32 ZaviruFreeSpinSequenceIndex;
    Int32 WeightedTieredBonusIndex;
    std::shared_ptr<SpinModel::FlameBonusConfiguration> FlameBonusConfiguration;
    std::shared_ptr<SpinModel::MysteryDoorConfiguration> MysteryDoorConfiguration;
    Int32 VedozOvAzazovBonusIndex;
    Int32 GenieGatewayBonusIndex;
    Int32 SideReelTreasureSymbolIndex;
    Int32 SideReelTreasureBonusIndex;
    Int32 SimpleWeightedMultiplierIndex;
    Flag FreeSpinsRampingMultiplierRetrigger;
    Int32 VuzezezoDaVavWatermarkPoolIndex;
    List<AdvancingWheelConfiguration> AdvancingWheelConfigurations;
    Int32 DozuzozuvBonusForceArrows;
    Int32 StampingSymbolsIndex;
};

// The state of a spin that waits for the player's choice. The game returns it unchanged with the choice.
struct SpinContinueState {
    Text MathModelId;
    Int64 BetAmount;
    Int32 BetLines;
    std::shared_ptr<SpinModel::SpinConfiguration> SpinConfiguration;
    Flag IsTestSpin;
    std::shared_ptr<RuvezIvuvContinueState> RuvezIvuvState;
};

}  // namespace Slots::SpinModel
