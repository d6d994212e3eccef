/*
 * Draws one picture between the corners of its object's rectangle, with the material having a say
 * in which picture it is.
 */
#include "engine/render/SpriteRenderer.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(SpriteRenderer, RendererComponent);

void SpriteRenderer::SetSprite(std::shared_ptr<Picture> sprite) {
    Placement& place = Host().place;
    // Must run before `_sprite` is replaced, as it compares with the old picture's size.
    if (_sprite && sprite && place.size == _sprite->Size()) place.size = sprite->Size();
    _sprite = std::move(sprite);
}

void SpriteRenderer::Render(const Painter& painter) {
    const Material* material = SharedMaterial().get();
    const Picture* picture = Material::PictureWith(material, _sprite.get());
    if (!picture) return;
    Vector from = painter.Min(), to = painter.Max();
    // Swapped corners mirror the picture: from 0 to 100 becomes from 100 to 0.
    if (_flipX) std::swap(from.x, to.x);
    if (_flipY) std::swap(from.y, to.y);
    Material::DrawWith(material, painter, *picture, from, to, _color);
}

}  // namespace Engine
