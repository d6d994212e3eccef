#pragma once

#include <optional>

#include "engine/render/Material.h"
#include "engine/scene/Component.h"

namespace Slots {

// Shows pictures one after another in a material, like a flip book, until its object is deactivated.
class MaterialTextureAnimator : public Engine::Component {
public:
    using Pictures = std::vector<std::shared_ptr<Engine::Picture>>;
    static MaterialTextureAnimator& Attach(Engine::SceneObject& go, std::shared_ptr<Engine::Material> mtl,
                                           std::optional<std::string> textureName, Pictures textures,
                                           float frameRate);

    void OnStarted() override { StartRoutine(Flip()); }

private:
    Engine::Routine Flip();

    Pictures textures;
    std::shared_ptr<Engine::Material> mtl;
    std::string textureName = "_MainTex";
    float frameRate = 0;  // pictures per second; 0 keeps the first picture

    AUTHORED(MaterialTextureAnimator, textures, mtl, textureName, frameRate)
};

}  // namespace Slots
