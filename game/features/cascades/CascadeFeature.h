#pragma once

#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"
#include "game/slot/paylines/PaylineControllerCascade.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Slots {

inline PaylineControllerCascade& CascadesOf(const SlotGame& slotGame) {
    auto* cascades =
        dynamic_cast<PaylineControllerCascade*>(slotGame.PaylineManager()->PaylineController().Get());
    if (!cascades) throw std::runtime_error("The machine \"" + slotGame.MachineName() + "\" has no cascades");
    return *cascades;
}

// The base of features that play within the cascades of a spin. They have nothing left to do as a step after
// it.
class CascadeFeature : public Engine::Component, public IFeature, public IPostSpinProcess {
public:
    bool IsActive() const override { return _isActive; }
    void Activate() override { _isActive = true; }
    void Deactivate() override { _isActive = false; }

    bool ShouldExecute() const override { return false; }
    void Execute() override {}
    bool ReportsCompletion() const override { return false; }

private:
    bool _isActive = false;
};

}  // namespace Slots
