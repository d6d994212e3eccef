#pragma once

namespace Slots {

// Something whose progress can be paused. That is done with a `Hold`, because several may need it at once.
class IPausable {
public:
    virtual ~IPausable() = default;

    virtual void Pause() = 0;
    virtual void Resume() = 0;  // continues where it was paused
    virtual bool IsPaused() const = 0;
};

}  // namespace Slots
