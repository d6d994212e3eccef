#pragma once

#include <algorithm>
#include <utility>

#include "engine/object/Object.h"
#include "engine/render/Listed.h"
#include "game/slot/IPausable.h"

namespace Slots {

// With this a feature delays a machine, a bonus or a cascade for a show of its own. Several features may hold
// the same at once; it resumes when the last of them lets go.
class Hold : public Engine::Listed<Hold> {
public:
    void Take(IPausable& held) {
        if (_held.Get() != &held) Release();
        _held = &held;
        held.Pause();
    }
    void Release() {
        const auto released = std::exchange(_held, nullptr);
        const auto isHeldBy = [&](Listed* other) { return other->Self()._held == released; };
        if (released && std::ranges::none_of(All(), isHeldBy)) released->Resume();
    }
    void Forget() { _held = nullptr; }  // it has ended, and is not resumed
    explicit operator bool() const { return _held; }

private:
    Engine::Ref<IPausable> _held;
};

}  // namespace Slots
