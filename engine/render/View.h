#pragma once

#include <map>
#include <optional>
#include <vector>

#include "engine/render/Batch.h"
#include "engine/render/Polygon.h"

namespace Engine {

class SceneObject;

// Something that takes touches, with its place in the order of drawing.
struct Hit {
    SceneObject* object;
    std::uint64_t order;
    float z;
};

// What one camera shows of the world, while it is being drawn or somebody asks what lies where.
struct View {
    Matrix way;                       // from the world to pixels
    SDL_FRect window{};               // the part of the screen that it fills
    std::optional<Color> background;  // none: what lies beneath is seen
    std::uint32_t layers = 0;         // of objects
    std::uint8_t place = 0;           // among the views, from below
    bool takesScreenTrees = false;    // what lies above all cameras is met in each view, and taken in one
    bool filmsScreenTrees = false;    // a camera's picture: it finds its layers in these trees too
    std::uint32_t filmedLayers = 0;   // and the screen leaves them to it
    Matrix screenWay;                 // the same without cameras
    SDL_FRect screen{};
    Batch* batch = nullptr;  // none: nothing is drawn
    bool isSoftware = false;
    mutable std::map<int, Openings> stencils;  // what the masks of each value leave open

    void OpenMasks();  // before anything else
    void Draw(const SceneObject& root);

    // Collects all that take touches under a pixel, in the order of the tree.
    void Touch(SceneObject& root, Vector pixel, std::vector<Hit>& hits) const {
        Touch(root, Start(), pixel, hits);
    }
    Painter PainterOf(const SceneObject& object) const;

private:
    Painter Start() const;
    Painter Enter(const SceneObject& object, const Painter& parent) const;
    bool Draw(const SceneObject& object, const Painter& parent) const;  // whether there is anything to draw

    void Touch(SceneObject& object, const Painter& parent, Vector pixel, std::vector<Hit>& hits) const;
};

}  // namespace Engine
