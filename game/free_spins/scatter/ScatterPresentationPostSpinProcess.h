#pragma once

#include "engine/scene/Component.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Slots {

// The step after a spin that shows its scatter symbols.
class ScatterPresentationPostSpinProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;

private:
    void HandleFinished();
};

}  // namespace Slots
