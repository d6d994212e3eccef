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

enum class Blending : std::uint8_t { Mix, Add };  // over what is there, or as light onto it

// Where and how a component draws: its object's rectangle, with what its parents made of it. What a component
// changes here holds for all that is drawn below its object, and, if it says so with `ShapesDrawing`, for its
// object's other components.
class Painter {
public:
    Area area;  // its way leads to pixels here, not to the world
    float alpha = 1;
    Color tint;  // multiplies all colours
    Blending blending = Blending::Mix;
    bool isGrey = false;
    bool takesTouches = true;  // false: touches reach what lies beneath

    Vector Min() const { return area.min; }
    Vector Max() const { return area.max; }
    Vector ToPixel(Vector own) const { return area.toWorld(own); }
    Vector FromPixel(Vector pixel) const { return area.toWorld.Inverse()(pixel); }

    // ---- Drawing ----
    // `from` is the lower left corner, `to` the upper right one, in the object's own coordinates.

    void Quad(const Part& part, Vector from, Vector to, Color color = {}) const {
        if (part.texture) Add(part, area.toWorld, from, to, color);
    }
    // One with a place of its own, such as a particle: `place` leads from its coordinates to the object's.
    void Quad(const Part& part, const Matrix& place, Vector from, Vector to, Color color = {}) const {
        if (part.texture) Add(part, area.toWorld * place, from, to, color);
    }
    // A whole picture, stretched so that a border that it may have keeps its size.
    void Draw(const Picture& picture, Vector from, Vector to, Color color = {}) const;
    void Fill(Vector from, Vector to, Color color) const { Add({}, area.toWorld, from, to, color); }
    // With a colour at each corner, clockwise from the lower left one; without a texture, the colours alone.
    void Blend(const Part& part, Vector from, Vector to, const std::array<Color, 4>& corners) const;

    // ---- For the tree below ----

    void Mask(Vector from, Vector to);  // it is seen only inside this rectangle, turned or not
    // Through the masks of this value; where there is none, nothing.
    void SeeOnlyThroughMasks(int value);

    // The place in the order of drawing: by sorting layer and by the order in it, then what lies further away
    // first, then as the tree has it. The layer "Default" and the order 0 stand for what the tree above has.
    void Sort(SortingLayer layer, int order);
    // Above everything that cameras show, as if there were none.
    void PutOnScreen(const SceneObject& componentHost);

    // ---- What is left of it ----

    bool IsShown() const { return _isSeen && alpha > 0; }  // by a camera, and not faded out
    bool IsSeenAt(Vector pixel) const;                     // through all masks

private:
    friend class Renderer;
    friend class RendererComponent;
    friend struct View;

    void Detach() { _view = nullptr, _stencil = nullptr, _isDrawing = false; }  // from what lasts a frame
    void StartOrder(int view);
    Polygon Outline() const;  // of the rectangle, as far as it is seen
    void Add(const Part& part, const Matrix& way, Vector from, Vector to, Color color) const;
    QuadKind KindOf(const Part& part, Color color) const;
    void AddTurned(const Part& part, const Matrix& way, Vector from, Vector to, Color color) const;

    const View* _view = nullptr;           // none: only the place is of interest
    bool _isSeen = false;                  // by the camera that this is for
    bool _isDrawing = false;               // it is seen, and nobody merely asks what lies where
    bool _isOnScreen = false;              // cameras do not matter
    SDL_FRect _clip{};                     // the masks above, in pixels
    std::shared_ptr<const Opening> _mask;  // none: they were all upright, and leave the whole of `_clip`
    const Openings* _stencil = nullptr;    // none: it is seen outside the masks of renderers as well
    std::uint64_t _order = 0;
    float _z = 0;
};

}  // namespace Engine
