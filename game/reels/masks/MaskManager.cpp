/*
 * Controls masks by writing a stencil value into the material of their renderers and by switching
 * their objects on and off. The group operations in IMaskManager go through Children(), so they
 * work alike for generated masks and for masks from the scene.
 */
#include "game/reels/masks/MaskManager.h"

#include "engine/object/Described.h"
#include "engine/render/RendererComponent.h"
#include "game/reels/IMachine.h"

namespace Slots {

using Engine::Component, Engine::Material;
DESCRIBED(ReelMask, Component);
DESCRIBED(MaskManager, Component);
DESCRIBED(SceneMaskManager, Component);

// ---- A single mask ----

void ReelMask::Initialize(std::shared_ptr<Material> material, std::int32_t refValue) {
    _renderer = Get<Engine::RendererComponent>();
    // The material comes first, because the stencil value is written into the renderer's own
    // material.
    SetMaterial(std::move(material));
    SetStencilRefValue(refValue);
}

void ReelMask::SetMaterial(std::shared_ptr<Material> material) {
    if (_renderer) _renderer->SetMaterial(std::move(material));
}

// Returns 0 without a renderer, which cannot be told apart from a stored 0.
std::int32_t ReelMask::StencilRefValue() const {
    return _renderer ? _renderer->OwnMaterial().GetInteger(Material::kStencil) : 0;
}

void ReelMask::SetStencilRefValue(std::int32_t refValue) {
    if (_renderer) _renderer->OwnMaterial().SetInteger(Material::kStencil, refValue);
}

void ReelMask::Enable() { Host().SetActive(true); }
void ReelMask::Disable() { Host().SetActive(false); }

// ---- All masks of a machine ----

void IMaskManager::EnableAll() {
    for (const auto& mask : Children()) mask->Enable();
}
void IMaskManager::DisableAll() {
    for (const auto& mask : Children()) mask->Disable();
}
void IMaskManager::SetAllStencilRefValues(std::int32_t refValue) {
    for (const auto& mask : Children()) mask->SetStencilRefValue(refValue);
}

// Adds a new manager at each call, so call it once per machine.
MaskManager& MaskManager::Attach(IReelManagerOwner& owner) {
    auto& manager = owner.Machine().Host().AddChild("MaskManager").Add<MaskManager>();
    manager.Initialize();
    return manager;
}

// The masks receive the same material and stencil value.
void SceneMaskManager::Initialize() {
    for (const auto& mask : _sceneMasks) mask->Initialize(_maskMaterial, _stencilRef);
}

}  // namespace Slots
