#include "engine/render/Batch.h"

namespace Engine {

void Batch::Sort() {
    const auto isEarlier = [](const Run& a, const Run& b) {
        if (a.kind.order != b.kind.order) return a.kind.order < b.kind.order;
        return a.kind.z != b.kind.z ? a.kind.z > b.kind.z : a.first < b.first;
    };
    if (!std::ranges::is_sorted(_runs, isEarlier)) std::ranges::sort(_runs, isEarlier);
}

std::vector<Quad> Batch::InOrderOfDrawing() {
    Sort();
    std::vector<Quad> quads;
    quads.reserve(_quads);
    for (const Run& run : _runs)
        for (std::size_t number = run.first; number < run.first + run.count; ++number) {
            Quad& quad = quads.emplace_back(run.kind, number);
            std::copy_n(&_vertices[number * 4], 4, quad.corners.begin());
        }
    return quads;
}

// SDL's software renderer draws two triangles as one fast rectangle if they follow each other, share the
// diagonal from top left to bottom right and have one colour, and if width and height in the texture come out
// exact.
void Batch::DrawOn(SDL_Renderer& renderer) {
    Sort();
    std::size_t most = 0;
    for (const Run& run : _runs) most = std::max(most, run.count);
    for (int first = int(_indices.size() / 6 * 4); _indices.size() < most * 6; first += 4)
        _indices.insert(_indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});

    for (const Run& run : _runs) {
        const QuadKind& kind = run.kind;
        SDL_Texture* texture = kind.texture ? kind.texture->OnDevice(kind.isGrey) : nullptr;
        if (kind.texture && !texture) continue;
        if (texture)
            SDL_SetTextureBlendMode(texture, kind.blending);
        else
            SDL_SetRenderDrawBlendMode(&renderer, kind.blending);
        SDL_RenderGeometry(&renderer, texture, &_vertices[run.first * 4], int(run.count * 4), _indices.data(),
                           int(run.count * 6));
    }
    Clear();
}

void Batch::Forget(const Texture& texture) {
    std::erase_if(_runs, [&](const Run& run) { return run.kind.texture == &texture; });
}

}  // namespace Engine
