/*
 * Keeps the backend's time as a difference from the device's clock, so it runs on between updates.
 */
#include "game/state/ServerDateTime.h"

#include "engine/object/OfThisRun.h"

namespace Slots {

ServerDateTime& ServerDateTime::Instance() {
    static auto& clock = Engine::OfThisRun<ServerDateTime>();
    return clock;
}

void ServerDateTime::SetOffset(Engine::Instant serverDateTime) { _offset = serverDateTime - Engine::Now(); }

}  // namespace Slots
