#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "game/reels/BaseManager.h"

namespace Engine {
class Material;
class RendererComponent;
}  // namespace Engine

namespace Slots {

class IReelManagerOwner;

// A part of the window through which a machine's symbols are seen.
class ReelMask : public Engine::Component {
public:
    void Initialize(std::shared_ptr<Engine::Material> material, std::int32_t refValue);
    void SetMaterial(std::shared_ptr<Engine::Material> material);

    // Only symbols with the same value are visible through this mask.
    std::int32_t StencilRefValue() const;
    void SetStencilRefValue(std::int32_t refValue);

    void Enable();
    void Disable();

private:
    Engine::Ref<Engine::RendererComponent> _renderer;
};

// All masks of a machine.
class IMaskManager {
public:
    virtual ~IMaskManager() = default;

    virtual void Initialize() = 0;
    virtual const std::vector<Engine::Ref<ReelMask>>& Children() const = 0;
    void EnableAll();
    void DisableAll();
    void SetAllStencilRefValues(std::int32_t refValue);
};

// Masks that `MaskGenerator` builds from a machine's configuration.
class MaskManager : public BaseManager<ReelMask>, public IMaskManager {
public:
    static MaskManager& Attach(IReelManagerOwner& owner);  // adds a manager below the owner's machine

    void Initialize() override { BaseManager::Initialize(); }
    const std::vector<Engine::Ref<ReelMask>>& Children() const override { return BaseManager::Children(); }
};

// Masks that are part of a machine's scene.
class SceneMaskManager : public Engine::Component, public IMaskManager {
public:
    void Initialize() override;
    const std::vector<Engine::Ref<ReelMask>>& Children() const override { return _sceneMasks; }

private:
    std::vector<Engine::Ref<ReelMask>> _sceneMasks;
    std::int32_t _stencilRef = 100;
    std::shared_ptr<Engine::Material> _maskMaterial;

    AUTHORED(SceneMaskManager, _sceneMasks, _stencilRef, _maskMaterial)
};

}  // namespace Slots
