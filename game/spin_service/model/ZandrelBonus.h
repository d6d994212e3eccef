#pragma once

#include "game/spin_service/model/SpinModel.h"

// A bonus with several small machines that spin together. Collected symbols activate further machines.
namespace Slots::SpinModel {

struct FreeSpinBonus;
struct PickemPrizePool;
struct SpinResult;
struct ZandrelBonusSpin;

struct ZandrelEvaluation : Evaluation {
    Text MathModelIdToSpin;
    Text TriggerSymbolType;
    Int32 StartingActiveMachines;
    Values<Int32> RequiredObservedWatermarks;
    List<FreeSpinBonus> ZandrelBonuses;
    List<PickemPrizePool> ZandrelWatermarkPool;
};

struct ZandrelBonusResult {
    Text SymbolType;
    Int32 SymbolCount;
    Int64 TotalPayout;
    Int32 Multiplier;
    List<ZandrelBonusSpin> ZandrelBonusSpins;
    // Remaining number for each machine that is not active yet.
    Values<Int32> CollectionSymbolsToActivateMachines;
};

// One spin of all active machines.
struct ZandrelBonusSpin {
    Int32 ObservedCollectionSymbols;
    Int32 CumulativeCollectionSymbols;
    Flag MachineActivated;  // true if the next machine becomes active after this spin
    Int64 TotalPayout;
    List<SpinResult> SpinResults;  // indexed by machine
};

}  // namespace Slots::SpinModel
