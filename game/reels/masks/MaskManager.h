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

// A part of the window through which the symbols of a machine are seen.
class ReelMask : public Engine::Component {
public:
    void Initialize(std::shared_ptr<Engine::Material> material, std::int32_t refValue);
    void SetMaterial(std::shared_ptr<Engine::Material> material);

    // Only symbols of the same value are seen through it.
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

// Of a machine whose configuration describes them; `MaskGenerator` makes them.
class MaskManager : public BaseManager<ReelMask>, public IMaskManager {
public:
    static MaskManager& Attach(IReelManagerOwner& owner);  // makes one below the owner's machine

    void Initialize() override { BaseManager::Initialize(); }
    const std::vector<Engine::Ref<ReelMask>>& Children() const override { return BaseManager::Children(); }
};

// Of a machine whose scene has them.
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
