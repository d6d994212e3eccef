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

// Small helpers that many screens need.
namespace Slots::GameUtils {

inline constexpr Engine::Color DisabledColor{128, 128, 128}, EnabledColor{};  // the tints of buttons

Engine::Color SetAlpha(Engine::Color color, float alpha);

// Changes the picture itself, and removes one that was shown in its place.
void SetSprite(Engine::Image& image, const std::shared_ptr<Engine::Picture>& sprite);

// Also false if the animator is null or disabled.
bool HasParameter(const Engine::Animator* animator, const std::string& paramName);

// Also changes everything below the object. Does nothing for null.
void SetLayerRecursively(Engine::SceneObject* object, int newLayer);
void SetLayerRecursively(Engine::SceneObject* object, std::string_view newLayer);

void DestroyAllChildren(Engine::SceneObject& object);

// Moves the point around which the object turns and grows. The object stays where it is.
void SetPivot(Engine::SceneObject& object, Engine::Vector pivot);

inline constexpr float SMALL_SCALE = 0.0001f;
inline Engine::Vector SmallScaleVector() { return {SMALL_SCALE, SMALL_SCALE}; }  // invisible, but not zero

// The picture's size times the object's own scale.
Engine::Vector GetSize(const Engine::SpriteRenderer& spriteRenderer);
// Begins at the object's position in the world.
Engine::Rectangle GetRect(const Engine::SpriteRenderer& spriteRenderer);
// Whether the position of one object lies within the rectangle of the other.
bool RectanglesCollide(const Engine::SceneObject& a, const Engine::SceneObject& b);

bool IsPortrait();  // whether the device is held upright
inline bool IsLandscape() { return !IsPortrait(); }

float WidthAspectRatio(Engine::Vector size);  // width divided by height; 0 if the height is 0
float HeightAspectRatio(Engine::Vector size);

}  // namespace Slots::GameUtils
