#pragma once

#include <map>
#include <optional>
#include <vector>

#include "engine/render/Batch.h"
#include "engine/render/Polygon.h"

namespace Engine {

class Component;
class SceneObject;

// The first of the quads that a component has added to the frame. They end where the next one's begin.
struct Share {
    std::size_t first;
    const Component* component;
};

// An object that takes touches, with its place in the order of drawing.
struct Hit {
    SceneObject* object;
    std::uint64_t order;
    float z;
};

// The view of a camera, while it is drawn or searched for touched objects.
struct View {
    Matrix way;                       // from the world to pixels
    SDL_FRect window{};               // the part of the screen that it fills
    std::optional<Color> background;  // if missing, lower views are seen behind it
    std::uint32_t layers = 0;         // object layers that it shows, as bits
    std::uint8_t place = 0;           // its number, from the lowest view
    // Whether trees on the screen itself belong to this view; they are met in all.
    bool takesScreenTrees = false;
    // Draws the picture of a camera, which also shows its layers of those trees.
    bool filmsScreenTrees = false;
    std::uint32_t filmedLayers = 0;  // layers that are left out on the screen, because a picture shows them
    Matrix screenWay;                // from the world to pixels for trees on the screen itself
    SDL_FRect screen{};
    Batch* batch = nullptr;                // null if nothing is drawn
    std::vector<Share>* shares = nullptr;  // for tests: whose quads are in the batch
    bool isSoftware = false;
    mutable std::map<int, Openings> stencils;  // for each mask number, the area that is visible

    void OpenMasks();  // called first
    void Draw(const SceneObject& root);

    // Collects all objects under a pixel that take touches, in the order of the tree.
    void Touch(SceneObject& root, Vector pixel, std::vector<Hit>& hits) const {
        Touch(root, Start(), pixel, hits);
    }
    Painter PainterOf(const SceneObject& object) const;

private:
    Painter Start() const;
    Painter Enter(const SceneObject& object, const Painter& parent) const;
    bool DrawComponents(const SceneObject& object, Painter& painter) const;
    // Answers false if nothing in the tree draws.
    bool Draw(const SceneObject& object, const Painter& parent) const;

    void Touch(SceneObject& object, const Painter& parent, Vector pixel, std::vector<Hit>& hits) const;
};

}  // namespace Engine
