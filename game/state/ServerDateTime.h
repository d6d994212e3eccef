#pragma once

#include "engine/object/Clock.h"

namespace Slots {

// The backend's clock, for every countdown that it decides: whatever the player does to the device's clock.
//
//     const auto left = sale.end - ServerDateTime::Instance().Now();
class ServerDateTime {
public:
    static ServerDateTime& Instance();

    void SetOffset(Engine::Instant serverDateTime);  // what the backend's clock shows at this moment
    Engine::Instant Now() const { return Engine::Now() + _offset; }

private:
    Engine::TimeSpan _offset{};
};

}  // namespace Slots
