/*
 * Ties a tile's canvas group to the scroll row around it: each scroll change triggers a new check.
 */
#include "game/lobby/tiles/LobbyTileVisible.h"

#include "engine/object/Described.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ScrollRect.h"
#include "game/ui/widgets/RectTransformExtensions.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LobbyTileVisible, Component);

void LobbyTileVisible::OnStarted() {
    if (auto* row = GetInParents<Engine::ScrollRect>())
        row->OnValueChanged().Add(this, [this](Engine::Vector) { CheckForVisibility(); });
}

void LobbyTileVisible::CheckForVisibility() {
    // One corner in view is enough, so a tile that is cut off by the edge stays visible and
    // usable.
    const bool isVisible = RectTransformExtensions::CountCornersVisible(Host()) > 0;
    _canvasGroup->SetAlpha(isVisible ? 1 : 0);
    _canvasGroup->SetInteractable(isVisible);
}

}  // namespace Slots
