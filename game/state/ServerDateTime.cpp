#include "game/state/ServerDateTime.h"

namespace Slots {

ServerDateTime& ServerDateTime::Instance() {
    static ServerDateTime clock;
    return clock;
}

void ServerDateTime::SetOffset(Engine::Instant serverDateTime) { _offset = serverDateTime - Engine::Now(); }

}  // namespace Slots
