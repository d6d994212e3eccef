/*
 * Reads and changes scene objects, images and sprites for callers, and keeps no state of its own.
 * Several helpers build on another one: a layer's name is resolved to its number first, GetRect
 * takes its size from GetSize, and the height ratio is the inverse of the width ratio.
 */
#include "game/core/objects/ObjectTools.h"

#include "engine/animation/Animator.h"
#include "engine/app/Device.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rectangle.h"

namespace Slots::GameUtils {

Engine::Color SetAlpha(Engine::Color color, float alpha) {
    // Resets the old alpha first, so that the result does not depend on it.
    color.a = 255;
    return color.WithAlpha(alpha);
}

void SetSprite(Engine::Image& image, const std::shared_ptr<Engine::Picture>& sprite) {
    image.SetOverridePicture(sprite);
    image.SetPicture(sprite);
}

bool HasParameter(const Engine::Animator* animator, const std::string& paramName) {
    // The order matters: the null check has to come before the calls on the animator.
    return animator && animator->IsActiveAndEnabled() && !paramName.empty() &&
           animator->HasParameter(paramName);
}

void SetLayerRecursively(Engine::SceneObject* object, int newLayer) {
    if (object) object->SetLayer(newLayer);
}
void SetLayerRecursively(Engine::SceneObject* object, std::string_view newLayer) {
    SetLayerRecursively(object, Engine::LayerOf(newLayer));
}

void DestroyAllChildren(Engine::SceneObject& object) {
    for (const auto& child : object.Children()) Engine::Destroy(child.get());
}

void SetPivot(Engine::SceneObject& object, Engine::Vector pivot) {
    // Reads the area anew at each call, because the same corner is measured before and after the
    // pivot changes.
    const auto corner = [&] {
        const Engine::Area area = object.Area();
        return area.toWorld(area.min);
    };
    const Engine::Vector before = corner();
    object.place.pivot = pivot;
    // If the new pivot shifts the corner from (0, 0) to (-50, 0), the object moves by (50, 0) and
    // the corner is back in place.
    object.SetWorldPosition(object.WorldPosition() + before - corner());
}

Engine::Vector GetSize(const Engine::SpriteRenderer& spriteRenderer) {
    return spriteRenderer.NaturalSize() * spriteRenderer.Host().place.scale;
}
Engine::Rectangle GetRect(const Engine::SpriteRenderer& spriteRenderer) {
    return {spriteRenderer.Host().WorldPosition(), GetSize(spriteRenderer)};
}

bool RectanglesCollide(const Engine::SceneObject& a, const Engine::SceneObject& b) {
    // Overlap alone is not enough: if neither position lies within the other area, the answer is
    // false.
    return a.Area().Contains(b.WorldPosition()) || b.Area().Contains(a.WorldPosition());
}

// Every orientation other than kPortrait makes IsLandscape true, because that is the plain
// negation.
bool IsPortrait() { return Engine::TheDevice().Orientation() == Engine::DeviceOrientation::kPortrait; }

float WidthAspectRatio(Engine::Vector size) { return size.x <= 0 || size.y <= 0 ? 0 : size.x / size.y; }
float HeightAspectRatio(Engine::Vector size) {
    const float ratio = WidthAspectRatio(size);
    // Passes on the 0 of an empty size, since inverting it would give infinity. A size of 200 by
    // 100 has ratio 2 and gives 0.5.
    return ratio <= 0 ? 0 : 1 / ratio;
}

}  // namespace Slots::GameUtils
