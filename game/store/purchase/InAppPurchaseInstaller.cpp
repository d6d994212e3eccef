#include "game/store/purchase/InAppPurchaseInstaller.h"

#include "game/core/Container.h"
#include "game/store/IIAPStoreManager.h"

namespace Slots {

// A device without an app store.
void InAppPurchaseInstaller::InstallBindings(Container& container) {
    if (!container.IsBound<IIAPStoreManager>()) container.Bind<IIAPStoreManager>(nullptr);
}

}  // namespace Slots
