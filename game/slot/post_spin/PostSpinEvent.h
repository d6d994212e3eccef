#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "engine/object/Event.h"

namespace Slots {

// Something to present after a spin of a bonus: a payout, a cascade, a level-up. The game view queues such
// events, sorts them and lets one start the next. They are made for one spin.
//
//     void BonusSpinEvent::StartEvent(std::function<void()> finished) {
//         PostSpinEvent::StartEvent(std::move(finished));
//         ... and in the end, once: FinishEvent();
//     }
class PostSpinEvent : public Engine::Object {
public:
    // `finished` is called when the event is over, possibly before this function returns.
    virtual void StartEvent(std::function<void()> finished);
    bool EventActive() const { return _eventActive; }
    Engine::Event<> EventStarted, EventFinished;

    // The event's position in the queue; the lowest comes first. If it was not set, it is the position of the
    // event's class in the economy's order of events.
    std::int32_t SortOrder() const;
    void SetSortOrder(std::int32_t sortOrder) { _sortOrder = sortOrder; }
    std::int32_t CompareTo(const PostSpinEvent& data) const;  // -1, 0 or 1

protected:
    void FinishEvent();
    // Pause and resume the running machine. They do nothing if there is none.
    static void PauseSpinProcessing();
    static void ResumeSpinProcessing();

private:
    std::string ClassName() const;

    bool _eventActive = false;
    std::optional<std::int32_t> _sortOrder;
};

}  // namespace Slots
