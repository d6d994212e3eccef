#pragma once

namespace Slots {

// Something whose progress can be held.
class IPausable {
public:
    virtual ~IPausable() = default;

    virtual void Pause() = 0;
    virtual void Resume() = 0;  // goes on where it was held
    virtual bool IsPaused() const = 0;
};

}  // namespace Slots
