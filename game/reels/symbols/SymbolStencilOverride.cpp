/*
 * Writes the stencil value of the machine's mask into the materials of all renderers of a symbol.
 * It needs a parent reel and a machine, and without them it returns unchanged, so it can be called
 * again later.
 */
#include "game/reels/symbols/SymbolStencilOverride.h"

#include "engine/object/Described.h"
#include "engine/render/RendererComponent.h"
#include "game/reels/IMachine.h"
#include "game/reels/IReel.h"
#include "game/reels/masks/MaskManager.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

DESCRIBED(SymbolStencilOverride, BaseSymbolPresentation);

void SymbolStencilOverride::RefreshStencilRefValues() {
    if (!_symbol->ParentReel() || !_slotGame) return;
    // Collected on the first successful pass and then kept, so renderers added afterwards are not
    // included.
    if (_renderers.empty())
        for (auto* renderer : Host().GetAllInChildren<Engine::RendererComponent>(true))
            _renderers.emplace_back(renderer);
    const auto& masks = _slotGame->MaskManager();
    if (!masks || masks->Children().empty()) return;
    // The first mask supplies the value for the whole symbol.
    for (const auto& renderer : _renderers)
        renderer->OwnMaterial().SetInteger(Engine::Material::kStencil,
                                           masks->Children().front()->StencilRefValue());
}

}  // namespace Slots
