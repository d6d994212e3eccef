#include "engine/render/Atlas.h"

#include <bit>

namespace Engine {

// A page that keeps its pixels, because they are in no file from which they could be read again when the
// device is lost.
class AtlasPage : public Texture {
public:
    AtlasPage(int width, int height)
        : _pixels(Converted(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888))) {
        if (!_pixels) throw std::runtime_error(SDL_GetError());
        SDL_SetSurfaceBlendMode(_pixels.get(), SDL_BLENDMODE_NONE);  // copies pixels as they are
    }

    // Finds a place. Pieces lie in rows, each as high as its highest piece.
    bool Fit(int width, int height, SDL_Rect& place) {
        if (_next.x + width > _pixels->w) _next = {0, _next.y + _rowHeight}, _rowHeight = 0;
        if (_next.x + width > _pixels->w || _next.y + height > _pixels->h) return false;
        place = {_next.x, _next.y, width, height};
        _next.x += width;
        _rowHeight = std::max(_rowHeight, height);
        return true;
    }

    void Put(SDL_Surface& pixels, SDL_Rect place) {
        SDL_SetSurfaceBlendMode(&pixels, SDL_BLENDMODE_NONE);
        SDL_BlitSurface(&pixels, nullptr, _pixels.get(), &place);
        for (SDL_Rect& changed : _changed) SDL_UnionRect(&changed, &place, &changed);
    }

protected:
    Pixels MakePixels() override { return Pixels(SDL_DuplicateSurface(_pixels.get())); }

    void Update(SDL_Texture* texture, bool isGrey) override {
        const SDL_Rect area = std::exchange(_changed[isGrey], {});
        if (SDL_RectEmpty(&area)) return;
        const Pixels changed(SDL_CreateRGBSurfaceWithFormat(0, area.w, area.h, 32, SDL_PIXELFORMAT_ARGB8888));
        SDL_BlitSurface(_pixels.get(), &area, changed.get(), nullptr);
        if (isGrey) TurnGrey(*changed);
        SDL_UpdateTexture(texture, &area, changed->pixels, changed->pitch);
    }

private:
    Pixels _pixels;
    SDL_Point _next{};
    int _rowHeight = 0;
    SDL_Rect _changed[2]{};  // the parts that are not on the device yet, in colour and in grey
};

// Repeats the edge of each piece around it, because scaling mixes in the pixels beside it.
Atlas::Place Atlas::Add(SDL_Surface& pixels) {
    constexpr int kPageSize = 1024, kBorder = 1;
    const int width = pixels.w + 2 * kBorder, height = pixels.h + 2 * kBorder;
    const Pixels framed(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
    SDL_SetSurfaceBlendMode(&pixels, SDL_BLENDMODE_NONE);
    for (SDL_Rect at : {SDL_Rect{0, 1, 0, 0}, {2, 1, 0, 0}, {1, 0, 0, 0}, {1, 2, 0, 0}, {1, 1, 0, 0}})
        SDL_BlitSurface(&pixels, nullptr, framed.get(), &at);
    SpreadColors(*framed);

    std::shared_ptr<AtlasPage> page = _open.lock();
    SDL_Rect place{};
    if (!page || !page->Fit(width, height, place)) {
        const auto side = [&](int needed) {
            return std::max(kPageSize, int(std::bit_ceil(unsigned(needed))));
        };
        page = std::make_shared<AtlasPage>(side(width), side(height));
        page->Fit(width, height, place);
        _open = page;
    }
    page->Put(*framed, place);
    return {page, {place.x + kBorder, place.y + kBorder, pixels.w, pixels.h}};
}

}  // namespace Engine
