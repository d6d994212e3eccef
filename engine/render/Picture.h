#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/object/Object.h"
#include "engine/render/Texture.h"

namespace Engine {

class ResourceSource;

// A part of a texture. Its place and size are in units, each of which has several pixels.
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

// A picture of the content, or one that was made while the game runs. Its size is known at once. The page
// that it lies on is decoded later, and deleted with the last of its pictures or with its bundle.
class Picture : public Asset {
public:
    static std::shared_ptr<Picture> Find(const std::string& name);  // null if there is no such picture
    // For names that come from outside. If there is no such picture, this is logged once, and a visible
    // placeholder is answered.
    static std::shared_ptr<Picture> FindOrMissing(const std::string& name);
    // Reads a PNG or JPEG file, such as a player's portrait. Null if it is no picture.
    static std::shared_ptr<Picture> FromBytes(std::string_view bytes);
    static std::shared_ptr<Picture> FromPixels(SDL_Surface& pixels);

    // If true, as for a player, frames don't wait for pages: a worker decodes a page as soon as one of its
    // pictures is needed, and the pictures are left out until it is done. If false, a page is decoded when it
    // is first drawn.
    static void DecodeAhead(bool ahead);
    static bool AreAllReady();
    bool IsReady() const { return !_page || _page->IsOnDevice() || _page->IsReady(); }

    // Lets the pictures that are in use outlive their source.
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
