/*
 * Draws a component with its own sorting and material, and gathers the outlines of masks for a
 * view. `OnDraw` lets `Prepare` put both into a copy of the painter, so the caller's painter stays
 * as it was, and `Render` then draws with that copy.
 */
#include "engine/render/RendererComponent.h"

#include "engine/object/Described.h"
#include "engine/render/View.h"

namespace Engine {

DESCRIBED(RendererComponent, Component);

void RendererComponent::SetMaterial(std::shared_ptr<Material> material) {
    _material = std::move(material);
    // The next call of `OwnMaterial` therefore copies the new material before anything is written
    // through it.
    _isOwn = false;
}

Material& RendererComponent::OwnMaterial() {
    if (!std::exchange(_isOwn, true))
        _material = _material ? std::make_shared<Material>(*_material) : std::make_shared<Material>();
    return *_material;
}

void RendererComponent::OnDraw(Painter& painter) {
    if (!painter._isDrawing) return;
    // With nothing of its own to add, the given painter serves without a copy.
    if (!_material && _sortingLayer.Place() == 0 && _sortingOrder == 0) return Render(painter);
    Painter own = painter;
    Prepare(own);
    if (own.alpha > 0) Render(own);
}

void RendererComponent::Prepare(Painter& painter) const {
    Sort(painter);
    if (_material) _material->ApplyTo(painter);
}

// ---- Masks ----

void View::OpenMasks() {
    for (auto* listed : RendererComponent::All()) {
        const RendererComponent* renderer = &listed->Self();
        const Material* material = renderer->SharedMaterial().get();
        if (!material || material->GetShader() != Shader::Mask || !renderer->IsActiveAndEnabled()) continue;
        const Painter painter = PainterOf(renderer->Host());
        // Outlines of masks with the same stencil number go into the same entry.
        if (painter._isSeen && painter.alpha > 0)
            stencils[material->GetInteger(Material::kStencil)].Add(painter.Outline());
    }
}

}  // namespace Engine
