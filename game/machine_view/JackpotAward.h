#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Component.h"
#include "game/slot/post_spin/IPostSpinProcess.h"
#include "game/slot/post_spin/PostSpinEvent.h"

// A personal jackpot is shown and booked by whichever of these two comes first: it takes it from the view.
namespace Slots {

struct SpinResultProgressiveJackpot;

// After the first spin of a bonus that the same spin has won. It is over when the coins have flown.
class JackpotSpinEvent : public PostSpinEvent {
public:
    explicit JackpotSpinEvent(std::shared_ptr<SpinResultProgressiveJackpot> jackpot)
        : _jackpot(std::move(jackpot)) {}
    void StartEvent(std::function<void()> finished) override;

private:
    std::shared_ptr<SpinResultProgressiveJackpot> _jackpot;
};

// After a paid spin. It is over when the player collects.
class JackpotSpinProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;
};

}  // namespace Slots
