#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Component.h"
#include "game/slot/post_spin/IPostSpinProcess.h"
#include "game/slot/post_spin/PostSpinEvent.h"

// A jackpot is shown and booked by one of these two classes: the first to run takes the jackpot from the
// view.
namespace Slots {

struct SpinResultProgressiveJackpot;

// For a jackpot together with a bonus: runs after the first spin of that bonus. Ends when the coins have
// arrived.
class JackpotSpinEvent : public PostSpinEvent {
public:
    explicit JackpotSpinEvent(std::shared_ptr<SpinResultProgressiveJackpot> jackpot)
        : _jackpot(std::move(jackpot)) {}
    void StartEvent(std::function<void()> finished) override;

private:
    std::shared_ptr<SpinResultProgressiveJackpot> _jackpot;
};

// For a jackpot without a bonus: runs after the paid spin. Ends when the player collects.
class JackpotSpinProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;

protected:
    // Shows the jackpot until the player collects it. A machine may do this in a look of its own.
    virtual void Celebrate(const SpinResultProgressiveJackpot& jackpot, std::function<void()> collected);
};

}  // namespace Slots
