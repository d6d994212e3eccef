/*
 * Writes the authored sorting order and layer to the object's renderer in every frame, and does
 * nothing if the object has no renderer.
 */
#include "game/ui/dialogs/OverrideSortOrder.h"

#include "engine/object/Described.h"
#include "engine/render/RendererComponent.h"

namespace Slots {

DESCRIBED(OverrideSortOrder, Engine::Component);

void OverrideSortOrder::OnStarted() { _renderer = Get<Engine::RendererComponent>(); }

void OverrideSortOrder::OnFrame() {
    if (!_renderer) return;
    _renderer->SetSortingOrder(sortOrder);
    if (_renderer->SortingLayerName() != layer) _renderer->SetSortingLayerName(layer);
}

}  // namespace Slots
