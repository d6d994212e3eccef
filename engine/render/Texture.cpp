/*
 * Brings pixels to the graphics device when they are first needed, and holds up to two versions,
 * in colour and in grey. `OnDevice` makes the wanted version through `Upload`, which also sets the
 * scale for vertices; `LeaveDevice` drops both and clears the scale, so that the next use starts
 * over. The functions at the end change the pixels of 32-bit surfaces in place.
 */
#include "engine/render/Texture.h"

#include <bit>

#include "engine/object/Log.h"
#include "engine/render/Renderer.h"

namespace Engine {
namespace {

// SDL's software renderer rounds coordinates down to whole pixels. If the size is no power of two, the factor
// must not be slightly too small.
float ScaleFor(int size) {
    // The inverse of a power of two is exact in a float; others are raised by a tiny share, so
    // that a whole pixel does not come out just below itself.
    return std::has_single_bit(unsigned(size)) ? 1 / float(size) : (1 + 3e-7f) / float(size);
}

}  // namespace

Texture::~Texture() { LeaveDevice(); }

void Texture::LeaveDevice() {
    // Comes before the destruction, while the SDL textures still exist.
    if (Renderer* renderer = Renderer::Current()) renderer->Forget(*this);
    for (SDL_Texture*& made : _made)
        if (made) SDL_DestroyTexture(std::exchange(made, nullptr));
    _scale = {};  // so that the next drawing uploads the texture again
}

void Texture::AllLeaveDevice() {
    for (Listed* texture : All()) texture->Self().LeaveDevice();
}

SDL_Texture* Texture::OnDevice(bool isGrey) {
    isGrey &= _canTurnGrey;
    SDL_Texture*& made = _made[isGrey];
    if (!made && !_hasFailed && Renderer::Current()) {
        // Until new pixels are ready, the other version stands in if it was made; otherwise this
        // is null.
        if (!IsReady()) return _made[!isGrey];
        made = Upload(isGrey);
    }
    if (made) Update(made, isGrey);
    return made;
}

SDL_Texture* Texture::Upload(bool isGrey) {
    const Pixels pixels = MakePixels();
    // Without pixels, `OnDevice` does not try again at each drawing.
    _hasFailed = !pixels;
    if (!pixels) return nullptr;
    if (isGrey) TurnGrey(*pixels);
    // A static texture can be compressed by SDL's software renderer, which then may fail to change it.
    Renderer& renderer = *Renderer::Current();
    const auto access = renderer.IsSoftware() ? SDL_TEXTUREACCESS_STREAMING : SDL_TEXTUREACCESS_STATIC;
    SDL_Texture* texture =
        SDL_CreateTexture(renderer.Sdl(), SDL_PIXELFORMAT_ARGB8888, access, pixels->w, pixels->h);
    if (!texture) {
        LogError(std::string("A picture does not fit on the graphics device: ") + SDL_GetError());
        return nullptr;
    }
    SDL_UpdateTexture(texture, nullptr, pixels->pixels, pixels->pitch);
    TakeScale(pixels->w, pixels->h);
    return texture;
}

void Texture::TakeScale(int width, int height) { _scale = {ScaleFor(width), ScaleFor(height)}; }

Pixels Converted(SDL_Surface* surface) {
    // Takes ownership at once, so the given surface is freed after a conversion, and handed back
    // if it already has the format.
    Pixels given(surface);
    if (!given || given->format->format == SDL_PIXELFORMAT_ARGB8888) return given;
    return Pixels(SDL_ConvertSurfaceFormat(given.get(), SDL_PIXELFORMAT_ARGB8888, 0));
}

template <class Do>
static void ForEachPixel(SDL_Surface& pixels, Do change) {
    for (int y = 0; y < pixels.h; ++y) {
        auto* row = reinterpret_cast<Uint32*>(static_cast<Uint8*>(pixels.pixels) + y * pixels.pitch);
        for (int x = 0; x < pixels.w; ++x) change(row[x]);
    }
}

void TurnGrey(SDL_Surface& pixels) {
    ForEachPixel(pixels, [](Uint32& pixel) {
        const Uint32 r = pixel >> 16 & 255, g = pixel >> 8 & 255, b = pixel & 255;
        // The weights add up to 256, so white stays 255 after the shift.
        const Uint32 grey = (r * 77 + g * 151 + b * 28) >> 8;  // weighted as the eye sees brightness
        pixel = (pixel & 0xff000000) | grey * 0x010101;
    });
}

void TakeOutBlack(SDL_Surface& pixels) {
    ForEachPixel(pixels, [](Uint32& pixel) {
        const Uint32 alpha = pixel >> 24;
        // Alpha 0 would divide by zero, and at 255 nothing was mixed in.
        if (alpha == 0 || alpha == 255) return;
        // Alpha starts lowest and is pushed to the top by three shifts. With alpha 128, a channel
        // of 64 becomes 64 * 255 / 128 = 127; the limit keeps a channel above its alpha from
        // spilling into the next.
        Uint32 whole = alpha;
        for (const int shift : {16, 8, 0})
            whole = whole << 8 | std::min(255u, (pixel >> shift & 255) * 255 / alpha);
        pixel = whole;
    });
}

void SpreadColors(SDL_Surface& pixels) {
    const int stride = pixels.pitch / 4, count = stride * pixels.h;
    auto* first = static_cast<Uint32*>(pixels.pixels);
    const auto spread = [](Uint32& pixel, Uint32 neighbour) { pixel = pixel ? pixel : neighbour & 0xffffff; };
    // First along the rows, then along the columns, each forwards and backwards. A filled pixel is
    // no longer 0 and passes its colour on within the same pass: beside 0xff336699, 0 becomes
    // 0x00336699, still transparent.
    for (const int step : {1, stride}) {
        for (int i = step; i < count; ++i) spread(first[i], first[i - step]);
        for (int i = count - step; i-- > 0;) spread(first[i], first[i + step]);
    }
}

}  // namespace Engine
