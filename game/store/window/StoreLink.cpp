#include "game/machine_view/TopBarController.h"
#include "game/state/store/StoreEntryPoint.h"
#include "game/ui/deep_links/DeepLinkActionManager.h"
#include "game/ui/dialogs/Overlays.h"

// Opens the store through the top bar, so that links and buttons behave alike.
namespace Slots {

void DeepLinkActionManager::OpenStore(UIAction uiAction) {
    Overlays::RemoveAllOverlays();
    const auto bar = DeepLinkHandler ? DeepLinkHandler->GetTopBarController() : nullptr;
    if (bar) bar->ShowStore(StoreEntryPoint::PromoPrompt, StoreEntryType::Unknown, uiAction);
}

[[maybe_unused]] static const bool linksToStore = DeepLinkActionManager::AddAction(
    DeepLinkNavigationLocation::store,
    [](const DeepLinkData&, UIAction uiAction) { DeepLinkActionManager::OpenStore(uiAction); });

}  // namespace Slots
