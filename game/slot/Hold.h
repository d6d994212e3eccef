#pragma once

#include "engine/object/Object.h"
#include "engine/render/Listed.h"
#include "game/slot/IPausable.h"

namespace Slots {

// Whoever needs a machine, a bonus or a cascade to wait has a hold of their own: a feature for its show, the
// machine's view while it shows a spin. The same one may be held by several at once; it resumes when the last
// of them lets go. A hold that ends lets go by itself, so a show that fails cannot stop the machine for ever:
//
//     const Hold untilShown(machine);
//     co_await Show();
class Hold : public Engine::Listed<Hold> {
public:
    Hold() = default;
    explicit Hold(IPausable& held) { Take(held); }
    ~Hold();

    void Take(IPausable& held);
    void Release();  // resumes nothing that is about to leave with its scene
    explicit operator bool() const { return _held; }

    // It has ended, and nobody resumes it any more. So it can be held anew when it starts again.
    static void Forget(const IPausable& ended);

private:
    Engine::Ref<IPausable> _held;
};

}  // namespace Slots
