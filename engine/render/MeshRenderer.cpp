/*
 * Passes the object's rectangle, its corner colours and the chosen picture to the painter, which
 * blends them.
 */
#include "engine/render/MeshRenderer.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(MeshRenderer, RendererComponent);

void MeshRenderer::SetColors(const Corners& colors) {
    _lowerLeft = colors[0], _upperLeft = colors[1], _upperRight = colors[2], _lowerRight = colors[3];
}

void MeshRenderer::Render(const Painter& painter) {
    const Material* material = SharedMaterial().get();
    const Picture* picture = Material::PictureWith(material, _picture.get());
    // An empty Part has no texture, so the colours are drawn alone.
    painter.Blend(picture ? Material::PartWith(material, *picture) : Part(), painter.Min(), painter.Max(),
                  Colors());
}

}  // namespace Engine
