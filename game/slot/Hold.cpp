/*
 * Keeps something paused while at least one hold in the list of holds refers to it.
 */
#include "game/slot/Hold.h"

#include <algorithm>
#include <utility>

#include "engine/object/Log.h"
#include "engine/scene/World.h"

namespace Slots {

Hold::~Hold() {
    try {
        // An exception that left a destructor would end the program.
        Release();
    } catch (...) {
        Engine::LogCurrentException("what goes on after a hold");
    }
}

void Hold::Take(IPausable& held) {
    if (_held.Get() != &held) Release();
    _held = &held;
    held.Pause();
}

void Hold::Release() {
    // Emptied before the search, so that this hold does not count itself as a remaining holder.
    const auto released = std::exchange(_held, nullptr);
    const auto isHeldBy = [&](Listed* other) { return other->Self()._held == released; };
    if (!released || std::ranges::any_of(All(), isHeldBy)) return;
    const auto* component = dynamic_cast<const Engine::Component*>(released.Get());
    if (!component || !Engine::TheWorld().IsHalted(*component)) released->Resume();
}

void Hold::Forget(const IPausable& ended) {
    for (Listed* each : All())
        if (each->Self()._held.Get() == &ended) each->Self()._held = nullptr;
}

}  // namespace Slots
