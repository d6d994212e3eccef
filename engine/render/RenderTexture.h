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
// With an opaque background the picture stays on the graphics device. Otherwise it is read back in each
// frame, which is quick enough only for small pictures.
class RenderTexture : public Picture {
public:
    RenderTexture() = default;
    explicit RenderTexture(Vector size) { _size = size; }  // with a pixel for each unit
    static std::shared_ptr<RenderTexture> FindAmongData(const std::string& name);  // or null

private:
    friend class Renderer;

    SDL_Texture* Ground();  // the texture on which the camera draws; null if the device has no memory
    void ShowGround();
    void ReadBack(SDL_Renderer& renderer);  // called while the ground is the target

    std::shared_ptr<Texture> _ground;

    AUTHORED(RenderTexture, _size)
};

}  // namespace Engine
