#pragma once

namespace Slots {

// Something whose progress can be paused. Features do that with a `Hold`, because several may do it at once.
class IPausable {
public:
    virtual ~IPausable() = default;

    virtual void Pause() = 0;
    virtual void Resume() = 0;  // continues where it was paused
    virtual bool IsPaused() const = 0;
};

}  // namespace Slots
