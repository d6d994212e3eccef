#include "engine/render/RendererComponent.h"

#include "engine/object/Described.h"
#include "engine/render/View.h"

namespace Engine {

DESCRIBED(RendererComponent, Component);

void RendererComponent::SetMaterial(std::shared_ptr<Material> material) {
    _material = std::move(material);
    _isOwn = false;
}

Material& RendererComponent::OwnMaterial() {
    if (!std::exchange(_isOwn, true))
        _material = _material ? std::make_shared<Material>(*_material) : std::make_shared<Material>();
    return *_material;
}

void RendererComponent::OnDraw(Painter& painter) {
    if (!painter._isDrawing) return;
    if (!_material && _sortingLayer.Place() == 0 && _sortingOrder == 0) return Render(painter);
    Painter own = painter;
    Prepare(own);
    if (own.alpha > 0) Render(own);
}

void RendererComponent::Prepare(Painter& painter) const {
    painter.Sort(_sortingLayer, _sortingOrder);
    if (!_material) return;
    const Material& material = *_material;
    if (material.GetShader() == Shader::Mask) painter.alpha = 0;
    if (material.GetShader() == Shader::Additive) painter.blending = Blending::Add;
    if (material.GetShader() == Shader::Grey) painter.isGrey = true;
    if (material.HasProperty("_Color")) painter.tint = Multiplied(painter.tint, material.GetColor("_Color"));
    for (const char* part : {"_Visibility", "_Transparency"})
        if (material.HasProperty(part)) painter.alpha *= std::clamp(material.GetFloat(part), 0.f, 1.f);
    if (const int value = material.GetInteger(Material::kStencil)) painter.SeeOnlyThroughMasks(value);
}

// ---- Masks ----

void View::OpenMasks() {
    for (auto* listed : RendererComponent::All()) {
        const RendererComponent* renderer = &listed->Self();
        const Material* material = renderer->SharedMaterial().get();
        if (!material || material->GetShader() != Shader::Mask || !renderer->IsActiveAndEnabled()) continue;
        const Painter painter = PainterOf(renderer->Host());
        if (painter._isSeen && painter.alpha > 0)
            stencils[material->GetInteger(Material::kStencil)].Add(painter.Outline());
    }
}

}  // namespace Engine
