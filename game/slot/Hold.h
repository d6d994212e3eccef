#pragma once

#include <algorithm>
#include <utility>

#include "engine/object/Object.h"
#include "engine/render/Listed.h"
#include "game/slot/IPausable.h"

namespace Slots {

// Whoever needs a machine, a bonus or a cascade to wait has a hold of their own: a feature for its show, the
// machine's view while it shows a spin. The same one may be held by several at once; it resumes when the last
// of them lets go.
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
    explicit operator bool() const { return _held; }

    // It has ended, and nobody resumes it any more. So it can be held anew when it starts again.
    static void Forget(const IPausable& ended) {
        for (Listed* each : All())
            if (each->Self()._held.Get() == &ended) each->Self()._held = nullptr;
    }

private:
    Engine::Ref<IPausable> _held;
};

}  // namespace Slots
