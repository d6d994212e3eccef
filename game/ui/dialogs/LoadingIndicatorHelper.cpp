/*
 * Copies the authored template into the overlay manager's views, registers and shows the copy, and
 * later hides that same copy when loading ends.
 */
#include "game/ui/dialogs/LoadingIndicatorHelper.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/ui/dialogs/LoadingIndicator.h"
#include "game/ui/dialogs/OverlayManager.h"

namespace Slots {

DESCRIBED(LoadingIndicatorHelper, Engine::Component);

void LoadingIndicatorHelper::LoadingIndicatorStart(bool fireEvent) {
    // A start while an indicator is held is dropped together with its event, so starts don't add
    // up.
    if (loadingIndicator) return;
    loadingIndicator =
        &Engine::Content::Copy(*_loadingIndicatorTemplate, OverlayManager::Instance()->Views());
    OverlayManager::Instance()->ShowOverlay(*loadingIndicator);
    loadingIndicator->Show();
    if (fireEvent) _onLoadStart();
}

void LoadingIndicatorHelper::LoadingIndicatorEnd(bool fireEvent) {
    if (!loadingIndicator) return;
    loadingIndicator->Hide();
    if (fireEvent) _onLoadEnd();
}

}  // namespace Slots
