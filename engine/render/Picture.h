#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/object/Object.h"
#include "engine/render/Texture.h"

namespace Engine {

class ResourceSource;

// A piece of a texture. Its place and size count in units, of which each has so many pixels.
struct Part {
    Part() = default;
    Part(Texture* from, SDL_Rect pixels, float pixelsPerUnit = 1)
        : texture(from),
          rect{float(pixels.x) / pixelsPerUnit, float(pixels.y) / pixelsPerUnit,
               float(pixels.w) / pixelsPerUnit, float(pixels.h) / pixelsPerUnit},
          density(pixelsPerUnit) {}

    Texture* texture = nullptr;
    SDL_FRect rect{};
    float density = 1;
};

// A picture of the content, or one that was made while the game runs. Its size is known at once; the page
// that it lies on is decoded later, and leaves with the last of its pictures or with its bundle.
class Picture : public Asset {
public:
    static std::shared_ptr<Picture> Find(const std::string& name);  // none: the content has no such picture
    // For names that come from elsewhere: a missing one is a warning, once, and looks like something missing.
    static std::shared_ptr<Picture> FindOrMissing(const std::string& name);
    // From the bytes of a PNG or JPEG file: a player's portrait. None if they are no picture.
    static std::shared_ptr<Picture> FromBytes(std::string_view bytes);
    static std::shared_ptr<Picture> FromPixels(SDL_Surface& pixels);

    // Where a player looks on, no frame waits: a worker decodes a page as soon as one of its pictures is
    // asked for, and they are left out until it has. Otherwise a page is decoded when it is first drawn.
    static void DecodeAhead(bool ahead);
    static bool AreAllReady();
    bool IsReady() const { return !_page || _page->IsOnDevice() || _page->IsReady(); }

    // Those of its pictures that somebody holds now can still be drawn when the source has gone.
    static void KeepThoseInUse(const ResourceSource& source);

    Vector Size() const { return _size; }   // in units
    float Slice() const { return _slice; }  // the border that keeps its size when the picture is stretched
    const Part& GetPart() const { return _part; }

protected:
    std::shared_ptr<Texture> _page;
    Part _part;
    Vector _size;
    float _slice = 0;
};

}  // namespace Engine
