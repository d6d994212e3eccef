#pragma once

#include "game/spin_service/model/SpinModel.h"

namespace Slots::SpinModel {

struct AdvancingWheelBonusResult;
struct CascadingPaylineResult;
struct DozuzozuvResult;
struct EmberRunResult;
struct ExpandingSymbolResult;
struct FlameBonusResult;
struct FreeSpinBonusResult;
struct GeniePickemResult;
struct GimmeResult;
struct HauntedBonusResult;
struct JackpotResult;
struct Metadata;
struct MultipliedBetResult;
struct MultiplierResult;
struct MysteryDoorPickResult;
struct PaylineResult;
struct PaylineToWeightedPayoutResult;
struct PearlBonusResult;
struct PharaohResult;
struct PickemBonusResult;
struct ReelWindowReplacementResult;
struct RuvezIvuvPickResult;
struct ScatterResult;
struct SideReelTreasureResult;
struct SpinChoice;
struct SpinContinueState;
struct StackedReelResult;
struct StampingSymbolsResult;
struct SymbolTypeWeightedMultiplierResult;
struct VedozOvAzazovResult;
struct VuzezezoDaVavResult;
struct WalkingWildBonusResult;
struct WeightedSubstitutionResult;
struct WeightedTieredBonusResult;
struct WeightedWindowMultiplierResult;
struct ZandrelBonusResult;
struct ZaviruProgressiveResult;

// The complete result of a spin: where the reels stop, what they pay, and the whole course of each feature
// and bonus that was triggered. The result of a feature or bonus that was not triggered is absent.
struct SpinResult {
    Text MathModelId;
    Text ReelSetName;
    Values<std::vector<Text>> ReelWindow;
    Values<Int32> InitialReelStops;  // the top visible position of each reel on its strip
    Int64 TotalPayout;
    List<PaylineResult> PaylineResults;
    // If present, even if empty, this contains all wins on lines.
    List<CascadingPaylineResult> CascadingPaylineResults;
    List<ScatterResult> ScatterResults;
    std::shared_ptr<SpinModel::FreeSpinBonusResult> FreeSpinBonusResult;
    std::shared_ptr<SpinModel::EmberRunResult> EmberRunResult;
    std::shared_ptr<PickemBonusResult> PickemResult;
    std::shared_ptr<SpinModel::MultiplierResult> MultiplierResult;
    std::shared_ptr<SpinModel::ZandrelBonusResult> ZandrelBonusResult;
    std::shared_ptr<SpinModel::StackedReelResult> StackedReelResult;
    std::shared_ptr<SpinModel::HauntedBonusResult> HauntedBonusResult;
    std::shared_ptr<SpinModel::WeightedSubstitutionResult> WeightedSubstitutionResult;
    std::shared_ptr<SpinModel::GimmeResult> GimmeResult;
    std::shared_ptr<SpinModel::PaylineToWeightedPayoutResult> PaylineToWeightedPayoutResult;
    std::shared_ptr<SpinModel::ZaviruProgressiveResult> ZaviruProgressiveResult;
    std::shared_ptr<SpinModel::JackpotResult> JackpotResult;
    std::shared_ptr<SpinModel::MultipliedBetResult> MultipliedBetResult;
    List<ReelWindowReplacementResult> ReelWindowReplacementResults;
    std::shared_ptr<SpinModel::WeightedTieredBonusResult> WeightedTieredBonusResult;
    std::shared_ptr<SpinModel::WeightedWindowMultiplierResult> WeightedWindowMultiplierResult;
    std::shared_ptr<SpinModel::SideReelTreasureResult> SideReelTreasureResult;
    std::shared_ptr<SpinModel::ExpandingSymbolResult> ExpandingSymbolResult;
    std::shared_ptr<SpinModel::SymbolTypeWeightedMultiplierResult> SymbolTypeWeightedMultiplierResult;
    std::shared_ptr<SpinModel::FlameBonusResult> FlameBonusResult;
    std::shared_ptr<SpinModel::PearlBonusResult> PearlBonusResult;
    std::shared_ptr<WalkingWildBonusResult> WalkingWildResult;
    std::shared_ptr<SpinModel::MysteryDoorPickResult> MysteryDoorPickResult;
    std::shared_ptr<SpinResult> RespinResult;  // a further spin, which follows immediately
    std::shared_ptr<SpinModel::VedozOvAzazovResult> VedozOvAzazovResult;
    Int32 PaylineMultiplierResult;  // counts as 1 if absent
    std::shared_ptr<SpinModel::GeniePickemResult> GeniePickemResult;
    std::shared_ptr<SpinModel::AdvancingWheelBonusResult> AdvancingWheelBonusResult;
    // Set if the player has to choose; the rest of the result follows after that.
    std::shared_ptr<SpinChoice> Choice;
    std::shared_ptr<Metadata> MetaData;
    std::shared_ptr<SpinModel::VuzezezoDaVavResult> VuzezezoDaVavResult;
    std::shared_ptr<SpinModel::DozuzozuvResult> DozuzozuvResult;
    std::shared_ptr<SpinModel::PharaohResult> PharaohResult;
    std::shared_ptr<SpinModel::StampingSymbolsResult> StampingSymbolsResult;
    std::shared_ptr<SpinModel::RuvezIvuvPickResult> RuvezIvuvPickResult;
};

struct Metadata {
    Flag BonusTriggered;
    Flag FreeSpinTriggered;
};

// A choice that the player has to make before the spin can continue.
struct SpinChoice {
    std::shared_ptr<SpinContinueState> ContinueState;
    Int32 ChoiceIndex;  // absent until the player chooses
};

struct JackpotResult {
    Text Key;  // the tier: "Grand", "Major" or "Minor"
};

}  // namespace Slots::SpinModel
