/*
 * Turns the anchors, pivot, size and position of a Placement into real sizes and starts, and back
 * again. SizeOf climbs through the parents as long as sizes depend on them, and the functions that
 * work along one axis build on it. The screen part takes its size from the renderer, or from the
 * world while there is none, and falls back to the whole screen without a safe area.
 */
#include "engine/ui/Rectangle.h"

#include "engine/render/Renderer.h"
#include "engine/scene/World.h"

namespace Engine {

// ---- Of an object ----

Vector SizeOf(const SceneObject& object) {
    const Placement& place = object.place;
    const Vector share = place.anchorMax - place.anchorMin;
    if (share == Vector()) return place.size;
    const SceneObject* parent = object.Parent();
    // With anchors apart, `size` is what is added to the share of the parent: anchors 0 and 1, a
    // parent of 400 and a size of -20 give 380.
    return parent ? SizeOf(*parent) * share + place.size : object.Area().Size();
}

std::array<Vector, 4> WorldCorners(const SceneObject& object) {
    const Area area = object.Area();
    return {area.toWorld(area.min), area.toWorld({area.min.x, area.max.y}), area.toWorld(area.max),
            area.toWorld({area.max.x, area.min.y})};
}

Vector OffsetMin(const Placement& place) { return place.position - place.size * place.pivot; }
Vector OffsetMax(const Placement& place) { return OffsetMin(place) + place.size; }

void SetOffsets(Placement& place, Vector min, Vector max) {
    place.size = max - min;
    place.position = min + place.size * place.pivot;
}

static float RoomAround(const SceneObject& object, Axis axis) {
    const SceneObject* parent = object.Parent();
    return (parent ? SizeOf(*parent) : TheWorld().Size()).*axis;
}

float StartInParent(const SceneObject& object, Axis axis) {
    return RoomAround(object, axis) * object.place.anchorMin.*axis + OffsetMin(object.place).*axis;
}

void PlaceInParent(SceneObject& object, Axis axis, float from, float size) {
    ResizeInParent(object, axis, size);
    Placement& place = object.place;
    // Undoes StartInParent. The resize has to come first, since the pivot's share is taken from
    // the new `place.size`. In a parent of 400 with both anchors and the pivot at 0.5, a start of
    // 250 and a size of 100 give 250 - 200 + 50 = 100.
    place.position.*axis =
        from - RoomAround(object, axis) * place.anchorMin.*axis + place.size.*axis * place.pivot.*axis;
}

void ResizeInParent(SceneObject& object, Axis axis, float size) {
    Placement& place = object.place;
    place.size.*axis = size - RoomAround(object, axis) * (place.anchorMax.*axis - place.anchorMin.*axis);
}

// ---- Of the screen ----

static std::optional<Rectangle> safeArea;

Vector ScreenSize() {
    const Renderer* renderer = Renderer::Current();
    return renderer ? Vector{float(renderer->Size().x), float(renderer->Size().y)} : TheWorld().Size();
}
Rectangle SafeArea() { return safeArea.value_or(Rectangle{{}, ScreenSize()}); }
void SetSafeArea(std::optional<Rectangle> area) { safeArea = area; }

// ---- In content ----

void Value<Alignment>::Read(Alignment& alignment, const boost::json::value& json, Reading&) {
    const std::string words(json.as_string());
    Placement place;
    SetAnchors(place, words);
    if (place.anchorMin != place.anchorMax) throw std::runtime_error("'" + words + "' is no single place");
    alignment = {place.anchorMin.x, place.anchorMin.y};
}

}  // namespace Engine
