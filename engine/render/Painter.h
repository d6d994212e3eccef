#pragma once

#include <SDL_rect.h>

#include <array>
#include <cstdint>
#include <memory>

#include "engine/render/Color.h"
#include "engine/render/Picture.h"
#include "engine/scene/Placement.h"

namespace Engine {

class SceneObject;
class SortingLayer;
struct Opening;
struct Openings;
struct Polygon;
struct QuadKind;
struct View;

enum class Blending : std::uint8_t { Mix, Add };  // over the pixels below, or added to them like light

// Where and how a component draws: the rectangle of its object, with everything that its parents have
// changed. Changes of a component also hold for the objects below, and if its `ShapesDrawing` is true, for
// the other components of its object.
class Painter {
public:
    Area area;  // `toWorld` leads to pixels here, and not to the world
    float alpha = 1;
    Color tint;  // is multiplied with all colours
    Blending blending = Blending::Mix;
    bool isGrey = false;
    bool takesTouches = true;  // if false, touches reach the objects beneath

    Vector Min() const { return area.min; }
    Vector Max() const { return area.max; }
    Vector ToPixel(Vector own) const { return area.toWorld(own); }
    Vector FromPixel(Vector pixel) const { return area.toWorld.Inverse()(pixel); }

    // ---- Drawing ----
    // `from` is the lower left corner, `to` the upper right one, in the object's own coordinates.

    void Quad(const Part& part, Vector from, Vector to, Color color = {}) const {
        if (part.texture) Add(part, area.toWorld, from, to, color);
    }
    // For quads with their own place, such as particles. `place` leads from their coordinates to those of the
    // object.
    void Quad(const Part& part, const Matrix& place, Vector from, Vector to, Color color = {}) const {
        if (part.texture) Add(part, area.toWorld * place, from, to, color);
    }
    // Draws a whole picture. If it is stretched, its border keeps its size.
    void Draw(const Picture& picture, Vector from, Vector to, Color color = {}) const;
    void Fill(Vector from, Vector to, Color color) const { Add({}, area.toWorld, from, to, color); }
    // Draws with a colour at each corner, clockwise from the lower left one. The texture may be null.
    void Blend(const Part& part, Vector from, Vector to, const std::array<Color, 4>& corners) const;

    // ---- For the tree below ----

    void Mask(Vector from, Vector to);  // limits drawing to this rectangle, which may be turned
    // Limits drawing to the masks with this number. Without such a mask nothing is seen.
    void SeeOnlyThroughMasks(int value);

    // Sets the place in the order of drawing. It is sorted by layer, by the order within it, by distance with
    // the furthest first, and then by the tree. The layer "Default" with the order 0 keeps the place of the
    // object above.
    void Sort(SortingLayer layer, int order);
    // Draws on the screen itself, above all cameras.
    void PutOnScreen(const SceneObject& componentHost);

    // ---- What is left of it ----

    bool IsShown() const { return _isSeen && alpha > 0; }  // seen by a camera, and not faded out
    bool IsSeenAt(Vector pixel) const;                     // also looks through all masks

private:
    friend class Renderer;
    friend class RendererComponent;
    friend struct View;

    // Forgets everything that exists only for this frame.
    void Detach() { _view = nullptr, _stencil = nullptr, _isDrawing = false; }
    void StartOrder(int view);
    Polygon Outline() const;  // of the visible part of the rectangle
    void Add(const Part& part, const Matrix& way, Vector from, Vector to, Color color) const;
    QuadKind KindOf(const Part& part, Color color) const;
    void AddTurned(const Part& part, const Matrix& way, Vector from, Vector to, Color color) const;

    const View* _view = nullptr;           // null if only the place is needed
    bool _isSeen = false;                  // by the camera that is drawing
    bool _isDrawing = false;               // false if it is not seen, or only touches are searched
    bool _isOnScreen = false;              // ignores cameras
    SDL_FRect _clip{};                     // the masks above, in pixels
    std::shared_ptr<const Opening> _mask;  // null if all masks are upright, so that `_clip` is enough
    const Openings* _stencil = nullptr;    // null if it needs no masks of renderers
    std::uint64_t _order = 0;
    float _z = 0;
};

}  // namespace Engine
