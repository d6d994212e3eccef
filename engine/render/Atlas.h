#pragma once

#include <memory>

#include "engine/render/Texture.h"

namespace Engine {

class AtlasPage;

// Pages for small pictures that are made while the game runs, such as letters and downloaded pictures. A page
// is deleted when nothing on it is used any more.
class Atlas {
public:
    struct Place {
        std::shared_ptr<Texture> page;
        SDL_Rect pixels;
    };
    Place Add(SDL_Surface& pixels);

private:
    std::weak_ptr<AtlasPage> _open;
};

}  // namespace Engine
