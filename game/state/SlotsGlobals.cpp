#include "game/state/SlotsGlobals.h"

#include "engine/scene/Content.h"
#include "game/debug/readouts/HUDManager.h"
#include "game/platform_services/gdpr/GDPRUtil.h"
#include "game/spin_service/SpinServiceClient.h"

namespace Slots::SlotsGlobals {

void InitializeSpinServiceClient(std::shared_ptr<IAuthorizationManager> authorizationManager) {
    SpinServiceClient = std::make_shared<Slots::SpinServiceClient>(std::move(authorizationManager));
}
void InitializeGDPRUtil(std::shared_ptr<IAuthorizationManager> authorizationManager) {
    GDPRUtil = std::make_shared<Slots::GDPRUtil>(std::move(authorizationManager));
}

std::string PadKey(std::string_view key) { return "SLOTS_GLOBALS_" + std::string(key); }

void EnableHUD() {
    constexpr const char* kTemplate = "Debug/Prefabs/HUDManager";
    if (const auto readouts = HUDManager::Instance())
        readouts->Host().SetActive(true);
    else if (Engine::Content::HasTemplate(kTemplate))
        Engine::Content::Place(kTemplate);
}

}  // namespace Slots::SlotsGlobals
