/*
 * Walks a tree of scene objects with a painter that is copied at each step down, so that what an
 * object's components change reaches its children but not its siblings. Drawing, the search for
 * touched objects and `PainterOf` share two steps: enter the object, then run its components.
 * Without a batch the components still run, but `Enter` marks no painter as drawing.
 */
#include "engine/render/View.h"

#include "engine/object/Log.h"
#include "engine/render/RendererComponent.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

Painter View::Start() const {
    Painter painter;
    painter.area.toWorld = way;
    painter._clip = window;
    painter._view = this;
    painter.StartOrder(place);
    return painter;
}

Painter View::Enter(const SceneObject& object, const Painter& parent) const {
    Painter painter = parent;
    painter.area = parent.area.Inner(object.place);
    painter._z += object.place.z;
    // Layers are tested as bits: if `layers` is 5, layer 2 gives 5 >> 2 & 1 = 1 and is seen, while
    // layer 1 gives 0.
    painter._isSeen = (painter._isOnScreen ? ~filmedLayers : layers) >> object.Layer() & 1;
    painter._isDrawing = batch && painter._isSeen;
    return painter;
}

// ---- Drawing ----

void View::Draw(const SceneObject& root) {
    Painter start = Start();
    if (background) {
        Painter ground = start;
        ground.area.toWorld = {};
        ground._isDrawing = true;
        ground._order = std::uint64_t(place) << 56;  // beneath everything in the view
        ground.Fill({window.x, window.y}, {window.x + window.w, window.y + window.h}, *background);
    }
    Draw(root, start);
}

// Draws the components, beginning with those that change how the others are drawn.
bool View::DrawComponents(const SceneObject& object, Painter& painter) const {
    bool draws = false;
    const auto& components = object.Components();
    for (const bool isShaping : {true, false}) {
        // A single component needs no first pass; the second takes it whatever it says about
        // shaping.
        if (isShaping && components.size() < 2) continue;
        for (const auto& component : components) {
            if (!component->Draws() || (components.size() > 1 && component->ShapesDrawing() != isShaping))
                continue;
            draws = true;
            if (shares) shares->push_back({batch->Quads(), component.get()});
            try {
                component->OnDraw(painter);
            } catch (...) {
                const Component& failed = *component;
                LogCurrentException(object.Path() + ": " + NameOf(typeid(failed)) + ".OnDraw");
            }
        }
    }
    return draws;
}

bool View::Draw(const SceneObject& object, const Painter& parent) const {
    if (!object.IsActive() || object.DrawsNothing()) return false;
    Painter painter = Enter(object, parent);
    bool draws = DrawComponents(object, painter);
    // True although the children weren't asked: they may draw once this is visible again, so the
    // object mustn't be marked as drawing nothing.
    if (painter.alpha <= 0) return true;
    for (const auto& child : object.Children()) draws |= Draw(*child, painter);
    if (!draws) object.SetDrawsNothing();
    return draws;
}

// ---- What lies where ----

void View::Touch(SceneObject& object, const Painter& parent, Vector pixel, std::vector<Hit>& hits) const {
    if (!object.IsActive()) return;
    Painter painter = Enter(object, parent);
    // Run for its changes to the painter, which decide where the object and its children can be
    // touched.
    DrawComponents(object, painter);
    for (const auto& component : object.Components()) {
        if (!component->IsActiveAndEnabled() || !component->TakesTouches()) continue;
        // A copy, so that what one component prepares doesn't reach the next one or the children.
        Painter own = painter;
        if (const auto* renderer = dynamic_cast<const RendererComponent*>(component.get()))
            renderer->Prepare(own);
        if (own._isSeen && own.takesTouches && own.area.Contains(pixel) && own.IsSeenAt(pixel))
            hits.push_back({&object, own._order, own._z});
    }
    if (painter.alpha <= 0) return;
    for (const auto& child : object.Children()) Touch(*child, painter, pixel, hits);
}

Painter View::PainterOf(const SceneObject& object) const {
    const SceneObject* holder = object.Holder();
    // Goes up to the root first; the painter then comes down through the holders and gathers their
    // changes.
    Painter painter = Enter(object, holder ? PainterOf(*holder) : Start());
    DrawComponents(object, painter);
    return painter;
}

}  // namespace Engine
