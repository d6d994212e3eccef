#pragma once

#include "engine/scene/Component.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Slots {

class PaylineManager;
class SlotGame;

// The base of the steps that show what a spin has won.
class PaylineProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void SetupForExecution() override;

protected:
    virtual bool HasWins(const SlotGame& slotGame, const PaylineManager& paylines) const = 0;
    void Play(Engine::Routine presentation);
    void Complete() { ExecutionCompleted(this); }

    Engine::Ref<SlotGame> _slotGame;
    Engine::Ref<PaylineManager> _paylineManager;

private:
    Engine::RoutineHandle _presentation;
};

// Shows all winning lines at once.
class ShowAllPaylineProcess : public PaylineProcess {
public:
    void Execute() override;

protected:
    bool HasWins(const SlotGame& slotGame, const PaylineManager& paylines) const override;
};

// Shows the winning lines one after another until the next spin. Skipped during auto-spin, to save time.
class CyclePaylineProcess : public PaylineProcess {
public:
    void Execute() override;

protected:
    bool HasWins(const SlotGame& slotGame, const PaylineManager& paylines) const override;
};

// Shows a cascade step by step.
class ShowCascadePaylineProcess : public PaylineProcess {
public:
    void Execute() override;

protected:
    bool HasWins(const SlotGame& slotGame, const PaylineManager& paylines) const override;
};

}  // namespace Slots
