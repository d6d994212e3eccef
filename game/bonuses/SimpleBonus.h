#pragma once

#include <vector>

#include "engine/scene/Content.h"
#include "game/slot/IBonus.h"

namespace Slots {

// The base of bonuses without states of their own, for which a pause is only a flag. The claims of a result
// queue them, and the dialogs that they make are destroyed with the machine.
class SimpleBonus : public Engine::Component, public IBonus {
public:
    std::int32_t Priority() const override { return 0; }
    bool ShouldActivate(const std::shared_ptr<SpinModel::SpinResult>&) final { return false; }
    void Pause() override { _pause = true; }
    void Resume() override { _pause = false; }
    bool IsPaused() const override { return _pause; }

protected:
    // Copies the prefab to the machine's dialog canvas, switched off.
    template <class T>
    T& MakePart(const T& prefab) {
        T& part = Engine::Content::Copy(prefab, &DialogCanvas());
        KeepPart(part.Host());
        return part;
    }
    // Shows the win and gives the spin button back, unless another bonus follows; then raises `Ended`.
    void Finish(std::int64_t payout);

    Engine::Ref<SlotGame> _slotGame;

private:
    Engine::SceneObject& DialogCanvas() const;
    void KeepPart(Engine::SceneObject& part);
    void SlotMachineExitedCallback();

    std::vector<Engine::Ref<Engine::SceneObject>> _parts;
    bool _pause = false;
};

}  // namespace Slots
