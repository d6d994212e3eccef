#pragma once

#include <SDL_render.h>

#include <cstdint>
#include <span>
#include <vector>

#include "engine/render/Painter.h"

namespace Engine {

// Quads with the same values can be drawn by one call.
struct QuadKind {
    std::uint64_t order = 0;
    float z = 0;
    Texture* texture = nullptr;  // null for plain colours
    SDL_BlendMode blending = SDL_BLENDMODE_BLEND;
    bool isGrey = false;

    bool operator==(const QuadKind&) const = default;
};

struct Quad {
    QuadKind kind;
    std::size_t number;  // in the order of the tree
    std::array<SDL_Vertex, 4> corners;
};

// The quads of a frame. They are added in the order of the tree, which is nearly always the order of drawing.
class Batch {
public:
    // Adds a quad, and answers its four corners to fill: top left, top right, bottom right, bottom left.
    SDL_Vertex* Add(const QuadKind& kind) {
        if (_runs.empty() || !(_runs.back().kind == kind)) _runs.push_back({kind, _quads, 0});
        ++_runs.back().count;
        if ((++_quads) * 4 > _vertices.size()) _vertices.resize(_vertices.size() * 2);
        return &_vertices[(_quads - 1) * 4];
    }
    std::span<SDL_Vertex> CornersFrom(std::size_t quad) {  // the corners of this quad and all later ones
        return std::span(_vertices).subspan(quad * 4, (_quads - quad) * 4);
    }
    void DrawOn(SDL_Renderer& renderer);  // then clears the batch
    std::vector<Quad> InOrderOfDrawing();
    void Clear() { _runs.clear(), _quads = 0; }
    void Forget(const Texture& texture);

    std::size_t Quads() const { return _quads; }

private:
    void Sort();

    struct Run {
        QuadKind kind;
        std::size_t first, count;
    };

    std::vector<SDL_Vertex> _vertices = std::vector<SDL_Vertex>(4096);
    std::vector<int> _indices;
    std::vector<Run> _runs;
    std::size_t _quads = 0;
};

}  // namespace Engine
