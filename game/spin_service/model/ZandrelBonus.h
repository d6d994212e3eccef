#pragma once

#include "game/spin_service/model/SpinModel.h"

// Several small machines that spin together; symbols that they collect bring further machines into play.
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
    Values<Int32> CollectionSymbolsToActivateMachines;  // by machine to come; counted down
};

// One spin of all machines in play.
struct ZandrelBonusSpin {
    Int32 ObservedCollectionSymbols;
    Int32 CumulativeCollectionSymbols;
    Flag MachineActivated;  // after this spin the next machine joins in
    Int64 TotalPayout;
    List<SpinResult> SpinResults;  // by machine
};

}  // namespace Slots::SpinModel
