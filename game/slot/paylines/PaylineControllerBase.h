#pragma once

#include "engine/scene/Component.h"
#include "game/slot/IPausable.h"
#include "game/spin_service/model/Wins.h"

namespace Slots {

class SlotGame;

// The base for machines that show their wins in their own way. The controller is loaded from the machine's
// template "PaylineController". The payline manager calls it, and runs the routines that it returns.
class PaylineControllerBase : public Engine::Component, public IPausable {
public:
    using PaylineResultList = SpinModel::List<SpinModel::PaylineResult>;

    virtual void Initialize(SlotGame* argSlotGame, float argDefaultCycleTime) = 0;

    virtual void SetupPaylines(const PaylineResultList& argPaylineResults) = 0;  // called before each display
    virtual Engine::Routine ShowAllPaylines(PaylineResultList argPaylineResults) = 0;
    virtual Engine::Routine ShowPaylineWins(bool argLoop) = 0;     // one win after another
    virtual Engine::Routine ShowAllPaylineWins(bool argLoop) = 0;  // all at once
    virtual void Skip() = 0;
    virtual void Reset() = 0;

    // The time for which each win is shown, and the time for which all are shown together, in seconds.
    virtual void SetCycleTime(float cycleTime) { CycleTime = cycleTime; }
    virtual void ResetCycleTime() { CycleTime = DefaultCycleTime; }
    virtual void SetShowAllPaylinesTime(float argShowAllPaylinesTime) {
        ShowAllPaylinesTime = argShowAllPaylinesTime;
    }

    float CycleTime = 0, DefaultCycleTime = 0, ShowAllPaylinesTime = 0;
    bool IsCycling = false;

protected:
    Engine::Ref<SlotGame> _slotGame;
};

}  // namespace Slots
