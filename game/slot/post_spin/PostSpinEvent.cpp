#include "game/slot/post_spin/PostSpinEvent.h"

#include "engine/object/Class.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/BasicGameInfo.h"
#include "services/crash_reports/Crashlytics.h"

namespace Slots {

void PostSpinEvent::StartEvent(std::function<void()> finished) {
    _eventActive = true;
    if (finished) EventFinished.Add(this, std::move(finished));
    Services::Crashlytics::Log("Starting Post Spin Event: " + ClassName());
    EventStarted();
}

void PostSpinEvent::FinishEvent() {
    _eventActive = false;
    Services::Crashlytics::Log("Finishing Post Spin Event: " + ClassName());
    // Moved out first, because a listener may destroy this event.
    auto finished = std::exchange(EventFinished, {});
    finished();
}

void PostSpinEvent::PauseSpinProcessing() { SlotsEnginePause(); }
void PostSpinEvent::ResumeSpinProcessing() { SlotsEngineResume(); }

// ---- Its place in the queue ----

// Events that the economy's order does not contain come first. If there is no order, all events are equal.
std::int32_t PostSpinEvent::SortOrder() const {
    if (_sortOrder) return *_sortOrder;
    const auto& order = TheGameInfo().PostSpinEventOrder;
    const auto place = std::ranges::find(order, ClassName());
    return place == order.end() ? (order.empty() ? 0 : -1) : std::int32_t(place - order.begin());
}

std::int32_t PostSpinEvent::CompareTo(const PostSpinEvent& data) const {
    return (SortOrder() > data.SortOrder()) - (SortOrder() < data.SortOrder());
}

std::string PostSpinEvent::ClassName() const {
    const std::string name = Engine::NameOf(typeid(*this));
    return name.substr(name.rfind(':') + 1);
}

}  // namespace Slots
