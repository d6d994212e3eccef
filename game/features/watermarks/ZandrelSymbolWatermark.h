#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Animator;
}

namespace Slots {

// The cell on which a watermark lands.
struct ZandrelWatermarkLocation {
    std::int32_t SlotGameIndex = 0, ReelIndex = 0, SymbolIndex = 0;
};

// A mark on a symbol, which is collected when the reels have stopped.
class ZandrelSymbolWatermark : public Engine::Component {
public:
    void Initialize();
    // Turns the mark's rig to the corner that points towards the target. A mark without a rig stays as it is.
    void SetRotation(Engine::Vector target);
    void PlayCollectAnimation();
    Engine::Routine WaitUntilCollected();
    void CleanUp() { Host().SetActive(false); }

    Engine::Ref<Engine::Animator> Animator() const { return _animator; }
    void CheckContent() override;

private:
    Engine::Ref<Engine::Animator> _animator;
    AUTHORED(ZandrelSymbolWatermark, _animator)
};

}  // namespace Slots
