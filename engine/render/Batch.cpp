/*
 * Turns the quads collected by `Add` into SDL calls. Neighbours of the same kind form a run, and
 * `Sort` reorders only these runs while the corners stay where they are. `DrawOn` sends each run
 * as indexed triangles and then empties the batch; with the software renderer it picks out plain
 * rectangles and copies them instead. `InOrderOfDrawing` lists the quads in the same order and
 * leaves the batch filled.
 */
#include "engine/render/Batch.h"

#include <bit>

#include "engine/render/Renderer.h"

namespace Engine {
namespace {

// Tells whether `Copy` can stand in for the two triangles: edges parallel to the axes, one colour,
// and positions that are not mirrored or empty. Mirrored texture coordinates pass, since `Copy`
// can flip.
bool IsRectangle(const SDL_Vertex* corner) {
    const SDL_Vertex &a = corner[0], &b = corner[1], &c = corner[2], &d = corner[3];
    const auto isUpright = [&](SDL_FPoint SDL_Vertex::*at) {
        return (a.*at).x == (d.*at).x && (b.*at).x == (c.*at).x && (a.*at).y == (b.*at).y &&
               (c.*at).y == (d.*at).y;
    };
    const auto hasColorOf = [](const SDL_Vertex& one, const SDL_Vertex& other) {
        return std::bit_cast<Uint32>(one.color) == std::bit_cast<Uint32>(other.color);
    };
    return isUpright(&SDL_Vertex::position) && isUpright(&SDL_Vertex::tex_coord) &&
           a.position.x < c.position.x && a.position.y < c.position.y && hasColorOf(a, b) &&
           hasColorOf(a, c) && hasColorOf(a, d);
}

// SDL's software renderer copies a rectangle many times as fast as it draws triangles, smoothly, and in any
// size. It leaves out triangles that are too large, and not every version sees that two of them are a
// rectangle.
void Copy(SDL_Renderer& renderer, SDL_Texture& texture, const SDL_Vertex* corner) {
    const auto& [from, color, low] = corner[0];
    const SDL_FPoint to = corner[2].position, high = corner[2].tex_coord;
    int width, height;
    SDL_QueryTexture(&texture, nullptr, nullptr, &width, &height);
    const auto span = [](float a, float b, int size) {
        // Gives start and length in pixels, whichever end is lower: 0.75 and 0.25 of 64 pixels
        // give 16 and 32. The limits keep the start inside the texture and the length at least 1.
        const int first = int(std::min(a, b) * float(size)), last = int(std::max(a, b) * float(size));
        return std::pair(std::min(first, size - 1), std::max(1, last - first));
    };
    const auto [x, w] = span(low.x, high.x, width);
    const auto [y, h] = span(low.y, high.y, height);
    const SDL_Rect in{x, y, w, h};
    const SDL_FRect on{from.x, from.y, to.x - from.x, to.y - from.y};
    const int flip = (low.x > high.x ? SDL_FLIP_HORIZONTAL : 0) | (low.y > high.y ? SDL_FLIP_VERTICAL : 0);
    SDL_SetTextureColorMod(&texture, color.r, color.g, color.b);
    SDL_SetTextureAlphaMod(&texture, color.a);
    SDL_RenderCopyExF(&renderer, &texture, &in, &on, 0, nullptr, SDL_RendererFlip(flip));
    // The modulation stays on the texture, so it is set back for the next copy from it.
    SDL_SetTextureColorMod(&texture, 255, 255, 255);
    SDL_SetTextureAlphaMod(&texture, 255);
}

}  // namespace

void Batch::Sort() {
    const auto isEarlier = [](const Run& a, const Run& b) {
        if (a.kind.order != b.kind.order) return a.kind.order < b.kind.order;
        // A higher z is drawn earlier, thus below. `first` differs between runs, so ties keep the
        // order of adding although the sort is not stable.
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

void Batch::DrawOn(SDL_Renderer& renderer) {
    Sort();
    std::size_t most = 0;
    for (const Run& run : _runs) most = std::max(most, run.count);
    // Corners are counted from the start of each run, so one list, as long as the largest run
    // needs, serves all runs. With 12 indices present, the next quad begins at corner 8.
    for (int first = int(_indices.size() / 6 * 4); _indices.size() < most * 6; first += 4)
        _indices.insert(_indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});

    for (const Run& run : _runs) {
        const QuadKind& kind = run.kind;
        SDL_Texture* texture = kind.texture ? kind.texture->OnDevice(kind.isGrey) : nullptr;
        // Without this, a run whose texture is not available would be drawn as plain colours.
        if (kind.texture && !texture) continue;
        if (texture)
            SDL_SetTextureBlendMode(texture, kind.blending);
        else
            SDL_SetRenderDrawBlendMode(&renderer, kind.blending);

        const SDL_Vertex *first = &_vertices[run.first * 4], *const end = first + run.count * 4;
        // Draws what is pending from `first` on, and nothing if that is empty.
        const auto drawUpTo = [&](const SDL_Vertex* last) {
            if (const auto corners = int(last - first))
                SDL_RenderGeometry(&renderer, texture, first, corners, _indices.data(), corners / 4 * 6);
        };
        // Pending triangles are drawn before each copied rectangle, so that overlapping quads keep
        // their order. The call after the loop draws the rest.
        if (texture && Renderer::Current()->IsSoftware())
            for (const SDL_Vertex* quad = first; quad != end; quad += 4)
                if (IsRectangle(quad)) drawUpTo(quad), Copy(renderer, *texture, quad), first = quad + 4;
        drawUpTo(end);
    }
    Clear();
}

// Drops the runs that point to this texture, so that `DrawOn` does not touch it. The corners stay,
// because the other runs find theirs by number.
void Batch::Forget(const Texture& texture) {
    std::erase_if(_runs, [&](const Run& run) { return run.kind.texture == &texture; });
}

}  // namespace Engine
