#pragma once

#include "game/spin_service/model/SpinModel.h"

namespace Slots::SpinModel {

struct AdvancingWheelConfiguration;
struct FlameBonusConfiguration;
struct FreeSpinsConfiguration;
struct MysteryDoorConfiguration;
struct RuvezIvuvContinueState;

// What a test spin forces. The service draws whatever is absent; an index names an entry of the math model's
// table.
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

// What the service needs to go on with a spin that waits for the player's choice. It goes back unchanged.
struct SpinContinueState {
    Text MathModelId;
    Int64 BetAmount;
    Int32 BetLines;
    std::shared_ptr<SpinModel::SpinConfiguration> SpinConfiguration;
    Flag IsTestSpin;
    std::shared_ptr<RuvezIvuvContinueState> RuvezIvuvState;
};

}  // namespace Slots::SpinModel
