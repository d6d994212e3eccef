#include "game/retention/V4VCDataManager.h"

namespace Slots {

V4VCDataManager& V4VCDataManager::Instance() {
    static V4VCDataManager manager;
    return manager;
}

void V4VCDataManager::Load() {}

}  // namespace Slots
