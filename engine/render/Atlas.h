#pragma once

#include <memory>

#include "engine/render/Texture.h"

namespace Engine {

class AtlasPage;

// Pages for small pictures that are made while the game runs: letters, and what comes over the net. When one
// is full, a new one opens; a page leaves with the last of those who hold it.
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
