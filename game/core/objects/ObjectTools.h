#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/object/Vector.h"
#include "engine/render/Color.h"

namespace Engine {
class Animator;
class Image;
class Picture;
class SceneObject;
class SpriteRenderer;
struct Rectangle;
}  // namespace Engine

// Small things that many screens do with their objects.
namespace Slots::GameUtils {

inline constexpr Engine::Color DisabledColor{128, 128, 128}, EnabledColor{};  // what tints a button

Engine::Color SetAlpha(Engine::Color color, float alpha);

// For good, whatever was shown over it.
void SetSprite(Engine::Image& image, const std::shared_ptr<Engine::Picture>& sprite);

// False for one that is missing or switched off, even if it has the parameter.
bool HasParameter(const Engine::Animator* animator, const std::string& paramName);

// With everything below it; nothing for a missing one.
void SetLayerRecursively(Engine::SceneObject* object, int newLayer);
void SetLayerRecursively(Engine::SceneObject* object, std::string_view newLayer);

void DestroyAllChildren(Engine::SceneObject& object);

// The object turns and grows around another point now, but stays where it is.
void SetPivot(Engine::SceneObject& object, Engine::Vector pivot);

inline constexpr float SMALL_SCALE = 0.0001f;
inline Engine::Vector SmallScaleVector() { return {SMALL_SCALE, SMALL_SCALE}; }  // unseen, but not flat

Engine::Vector GetSize(const Engine::SpriteRenderer& spriteRenderer);  // of its picture, with its own scale
Engine::Rectangle GetRect(const Engine::SpriteRenderer& spriteRenderer);  // from its place in the world on
// Whether the place of one lies within the rectangle of the other.
bool RectanglesCollide(const Engine::SceneObject& a, const Engine::SceneObject& b);

bool IsPortrait();  // the device is held upright
inline bool IsLandscape() { return !IsPortrait(); }

float WidthAspectRatio(Engine::Vector size);  // width by height; 0 for a flat one
float HeightAspectRatio(Engine::Vector size);

}  // namespace Slots::GameUtils
