#pragma once

#include "engine/object/Clock.h"

namespace Slots {

// The backend's clock. Countdowns that the backend decides use it, because the player may change the device's
// clock.
//
//     const auto left = sale.end - ServerDateTime::Instance().Now();
class ServerDateTime {
public:
    static ServerDateTime& Instance();

    void SetOffset(Engine::Instant serverDateTime);  // the backend's present time
    Engine::Instant Now() const { return Engine::Now() + _offset; }

private:
    Engine::TimeSpan _offset{};
};

}  // namespace Slots
