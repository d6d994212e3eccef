#pragma once

#include <SDL_rect.h>

#include <memory>
#include <string>

#include "engine/object/Object.h"
#include "engine/object/Vector.h"

struct SDL_Texture;

namespace Engine {

// A piece of a texture, in its pixels.
struct Part {
    SDL_Texture* texture = nullptr;
    SDL_Rect rect{};
};

class PicturePage;

// A picture of the content. Its size is known at once; its page is read and uploaded when it is first drawn.
class Picture : public Asset {
public:
    // None if the content has no such picture.
    static std::shared_ptr<Picture> Find(const std::string& name);

    Vector Size() const { return _size; }   // in units
    float Slice() const { return _slice; }  // the border that keeps its size when the picture is stretched
    const Part& GetPart() const;

private:
    std::shared_ptr<PicturePage> _page;
    mutable Part _part;
    Vector _size;
    float _slice = 0;
};

}  // namespace Engine
