/*
 * Gives `MODEL` the members of the spin result and its small parts. The larger features and
 * bonuses have records of their own, to which `SpinResult` points.
 */
#include "game/spin_service/model/SpinResult.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

// `RespinResult` is a `SpinResult` again, so results can form a chain. Some members are not named
// after their type: `PickemResult` is a `PickemBonusResult`, and `WalkingWildResult` a
// `WalkingWildBonusResult`.
MODEL(SpinResult, (),
      (MathModelId, ReelSetName, ReelWindow, InitialReelStops, TotalPayout, PaylineResults,
       CascadingPaylineResults, ScatterResults, FreeSpinBonusResult, EmberRunResult, PickemResult,
       MultiplierResult, ZandrelBonusResult, StackedReelResult, HauntedBonusResult,
       WeightedSubstitutionResult, GimmeResult, PaylineToWeightedPayoutResult, ZaviruProgressiveResult,
       JackpotResult, MultipliedBetResult, ReelWindowReplacementResults, WeightedTieredBonusResult,
       WeightedWindowMultiplierResult, SideReelTreasureResult, ExpandingSymbolResult,
       SymbolTypeWeightedMultiplierResult, FlameBonusResult, PearlBonusResult, WalkingWildResult,
       MysteryDoorPickResult, RespinResult, VedozOvAzazovResult, PaylineMultiplierResult, GeniePickemResult,
       AdvancingWheelBonusResult, Choice, MetaData, VuzezezoDaVavResult, DozuzozuvResult, PharaohResult,
       StampingSymbolsResult, RuvezIvuvPickResult));
MODEL(Metadata, (), (BonusTriggered, FreeSpinTriggered));
// An absent `ChoiceIndex` means that the choice is still open, which differs from 0.
MODEL(SpinChoice, (), (ContinueState, ChoiceIndex));
MODEL(JackpotResult, (), (Key));

}  // namespace Slots::SpinModel
