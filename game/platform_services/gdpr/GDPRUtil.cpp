#include "game/platform_services/gdpr/GDPRUtil.h"

namespace Slots {

Engine::Routine GDPRUtil::CheckPortabilityRequestStatus(
    std::string, std::function<void(bool success, GDPRPortabilityStatus)> finished) const {
    co_await Engine::NextFrame();
    finished(false, GDPRPortabilityStatus::None);
}

Engine::Routine GDPRUtil::Refuse(Answer finished) {
    co_await Engine::NextFrame();
    finished(false, "");
}

}  // namespace Slots
