#pragma once

#include "engine/object/Class.h"
#include "engine/render/Picture.h"

namespace Engine {

// A picture that a camera draws. Content has it among its data, and names it like any other picture:
//
//     data/Drum1.json      {"RenderTexture": [180, 540]}
//     "Camera": {"targetTexture": "Drum1", "layers": "Strips", "background": "#f4ead0"}
//     "SpriteRenderer": "Drum1"
//
// Before an opaque background it never leaves the graphics device. Else it is read back in each frame, which
// only small ones can afford.
class RenderTexture : public Picture {
public:
    RenderTexture() = default;
    explicit RenderTexture(Vector size) { _size = size; }                          // a pixel for each unit
    static std::shared_ptr<RenderTexture> FindAmongData(const std::string& name);  // or none

private:
    friend class Renderer;

    SDL_Texture* Ground();  // what the camera draws on; none: the device has no room
    void ShowGround();
    void ReadBack(SDL_Renderer& renderer);  // while the ground is its target

    std::shared_ptr<Texture> _ground;

    AUTHORED(RenderTexture, _size)
};

}  // namespace Engine
