#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Slots {

struct SpinResultProgressiveJackpot;

// Celebrates and books the jackpot of a paid spin, after its bonuses. Ends when the player collects.
class JackpotSpinProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;

protected:
    // Shows the jackpot until the player collects it. A machine may do this in a look of its own.
    virtual void Celebrate(const SpinResultProgressiveJackpot& jackpot, std::function<void()> collected);
};

}  // namespace Slots
