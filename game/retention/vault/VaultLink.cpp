/*
 * Registers the deep link to the vault during static initialisation; following it clears the
 * overlays and dispatches the intention to show the vault.
 */
#include "game/machine_view/SlotsCentralMessageDispatch.h"
#include "game/ui/deep_links/DeepLinkActionManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

void DeepLinkActionManager::OpenVault(UIAction uiAction) {
    // Comes before the dispatch, so that an overlay opened in answer to the intention is not
    // removed again.
    Overlays::RemoveAllOverlays();
    SlotsCentralMessageDispatch::Instance()->DispatchIntention(SlotsCentralMessageDispatch::UI_SHOW_VAVUR,
                                                               uiAction);
}

[[maybe_unused]] static const bool linksToVault = DeepLinkActionManager::AddAction(
    DeepLinkNavigationLocation::vault,
    [](const DeepLinkData&, UIAction uiAction) { DeepLinkActionManager::OpenVault(uiAction); });

}  // namespace Slots
