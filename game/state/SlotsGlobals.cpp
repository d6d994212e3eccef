/*
 * Creates the shared spin service client and builds the prefixed keys of settings.
 */
#include "game/state/SlotsGlobals.h"

#include "game/spin_service/SpinServiceClient.h"

namespace Slots::SlotsGlobals {

void InitializeSpinServiceClient(std::shared_ptr<IAuthorizationManager> authorizationManager) {
    // The qualified name means the class, because the global pointer on the left hides it in this
    // namespace.
    SpinServiceClient = std::make_shared<Slots::SpinServiceClient>(std::move(authorizationManager));
}

std::string PadKey(std::string_view key) { return "SLOTS_GLOBALS_" + std::string(key); }

}  // namespace Slots::SlotsGlobals
