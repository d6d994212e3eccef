/*
 * Plays a list of pictures in one texture slot of a material: `Attach` adds the component and
 * fills its fields, which must be in place before `OnStarted` runs `Flip`, because that ends at
 * once without a material or pictures.
 */
#include "game/effects/tech_art/MaterialTextureAnimator.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;
DESCRIBED(MaterialTextureAnimator, Component);

MaterialTextureAnimator& MaterialTextureAnimator::Attach(Engine::SceneObject& go,
                                                         std::shared_ptr<Engine::Material> mtl,
                                                         std::optional<std::string> textureName,
                                                         Pictures textures, float frameRate) {
    auto& animator = go.Add<MaterialTextureAnimator>();
    animator.mtl = std::move(mtl);
    // Without a name, the default `_MainTex` stays.
    if (textureName) animator.textureName = *textureName;
    animator.textures = std::move(textures);
    animator.frameRate = frameRate;
    return animator;
}

Engine::Routine MaterialTextureAnimator::Flip() {
    if (!mtl || textures.empty()) co_return;
    // Three pictures give 0, 1, 2, 0 and so on.
    for (std::size_t shown = 0;; shown = (shown + 1) % textures.size()) {
        mtl->SetTexture(textureName, textures[shown]);
        // Checked after the first picture is set, so that it stays visible, and before the
        // division by the rate. A rate of 4 waits 0.25 seconds.
        if (frameRate <= 0) co_return;
        co_await Engine::Seconds(1 / frameRate);
    }
}

}  // namespace Slots
