/*
 * Creates a child object with a renderer and a ReelMask for each configured layout, and adds the
 * mask to the machine's mask manager. Without layouts or a manager it does nothing.
 */
#include "game/reels/masks/MaskGenerator.h"

#include "engine/object/Log.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Content.h"
#include "game/reels/IMachine.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/masks/MaskManager.h"

namespace Slots {

void MaskGenerator::Generate() {
    if (_maskLayout.empty() || !_slotGame.MaskManager()) return;
    const auto material = Engine::Content::FindData<Engine::Material>("Shared/Materials/ReelMask");
    if (!material) return Engine::LogError("Could not find Shared/Materials/ReelMask");
    // Layouts require a MaskManager; a SceneMaskManager makes this cast throw std::bad_cast.
    auto& manager = dynamic_cast<MaskManager&>(*_slotGame.MaskManager());

    for (std::size_t i = 0; i < _maskLayout.size(); ++i) {
        const MaskLayoutConfig& layout = *_maskLayout[i];
        Engine::SceneObject& object = manager.Host().AddChild("Mask_" + std::to_string(i));
        object.SetLayer(Engine::LayerOf(layout.CullingLayer()));
        object.place.size = {1, 1};
        object.SetPosition(layout.Position());
        object.SetScale(layout.Scale());
        // The renderer must exist before mask.Initialize, which looks it up on the same object and
        // would otherwise apply neither material nor stencil value.
        object.Add<Engine::SpriteRenderer>();
        auto& mask = object.Add<ReelMask>();
        mask.Initialize(material, layout.StencilRef());
        manager.AddChild(&mask);
    }
}

}  // namespace Slots
