// Content puts these components between a button, a clip or a timeline and a channel. Their operations take
// no value, so anything can be bound to them.
#include "engine/object/Described.h"
#include "game/core/events/EventChannels.h"

namespace Slots {

using Engine::Component;

// Turns a call into one send on the chosen channel. An empty `_eventIdentifier` makes the call do
// nothing, so a component that is not filled in stays silent.
class EventInvoker : public Component {
public:
    void TriggerEvent() { SendTo(_eventIdentifier); }

private:
    std::shared_ptr<EventIdentifier> _eventIdentifier;
    AUTHORED(EventInvoker, _eventIdentifier, TriggerEvent)
};
DESCRIBED(EventInvoker, Component);

// Works as EventInvoker does, under other names. Content refers to the field and the operation by
// the spelling used here, so renaming one means changing the content that uses it.
class SimpleSendToRecievers : public Component {
public:
    void SendEmptyEventToRecievers() { SendTo(EmptyEvent); }

private:
    std::shared_ptr<EventIdentifier> EmptyEvent;
    AUTHORED(SimpleSendToRecievers, EmptyEvent, SendEmptyEventToRecievers)
};
DESCRIBED(SimpleSendToRecievers, Component);

// Keeps no state: calling On twice sends true twice, so receivers must cope with repeats.
class SimpleBoolEventSwitch : public Component {
public:
    void On() { SendTo(TriggerBoolEvent, true); }
    void Off() { SendTo(TriggerBoolEvent, false); }

private:
    std::shared_ptr<BoolEventIdentifier> TriggerBoolEvent;
    AUTHORED(SimpleBoolEventSwitch, TriggerBoolEvent, On, Off)
};
DESCRIBED(SimpleBoolEventSwitch, Component);

// The texts that it sends are usually names of animator triggers.
class SimpleTriggerSwitch : public Component {
public:
    // On and Off share a channel, so a receiver can tell them apart by the text alone. SendTo
    // tests the channel but not the text: a text that content leaves out is still sent, as an
    // empty one.
    void On() { SendTo(TriggerStringEvent, TriggerOn); }
    void Off() { SendTo(TriggerStringEvent, TriggerOff); }

private:
    std::string TriggerOn, TriggerOff;
    std::shared_ptr<StringEventIdentifier> TriggerStringEvent;
    AUTHORED(SimpleTriggerSwitch, TriggerOn, TriggerOff, TriggerStringEvent, On, Off)
};
DESCRIBED(SimpleTriggerSwitch, Component);

// Sends an event for each part of a timeline.
class TimelineEventHandler : public Component {
public:
    // Each operation has a channel of its own, and none checks the order of the calls. A timeline
    // that skips or repeats a part sends just what it reaches.
    void IntroEventEnter() { SendTo(IntroEvent); }
    void RetriggerEventEnter() { SendTo(RetriggerEvent); }
    void OutroEventEnter() { SendTo(OutroEvent); }
    void DirectorEventPlay() { SendTo(DirectorPlayEvent); }
    void DirectorEventPause() { SendTo(DirectorPauseEvent); }
    void DirectorEventStop() { SendTo(DirectorStopEvent); }
    void DirectorEventReset() { SendTo(DirectorResetEvent); }

private:
    // Content need only fill in the channels it uses; operations with an empty one do nothing.
    std::shared_ptr<EventIdentifier> IntroEvent, RetriggerEvent, OutroEvent, DirectorPlayEvent,
        DirectorPauseEvent, DirectorStopEvent, DirectorResetEvent;
    AUTHORED(TimelineEventHandler, IntroEvent, RetriggerEvent, OutroEvent, DirectorPlayEvent,
             DirectorPauseEvent, DirectorStopEvent, DirectorResetEvent, IntroEventEnter, RetriggerEventEnter,
             OutroEventEnter, DirectorEventPlay, DirectorEventPause, DirectorEventStop, DirectorEventReset)
};
DESCRIBED(TimelineEventHandler, Component);

class AdvancingWheelTimelineEventHandler : public TimelineEventHandler {
public:
    void IntroFinishedEventEnter() { SendTo(IntroFinishedEvent); }
    void ExitFinishedEventEnter() { SendTo(ExitFinishedEvent); }
    // DirectorStopEvent is private to the base class, so this goes through DirectorEventStop. Both
    // operations therefore send on the same channel, and receivers cannot tell which was called.
    void DirectorExitStop() { DirectorEventStop(); }

private:
    std::shared_ptr<EventIdentifier> IntroFinishedEvent, ExitFinishedEvent;
    AUTHORED(AdvancingWheelTimelineEventHandler, IntroFinishedEvent, ExitFinishedEvent,
             IntroFinishedEventEnter, ExitFinishedEventEnter, DirectorExitStop)
};
DESCRIBED(AdvancingWheelTimelineEventHandler, TimelineEventHandler);

}  // namespace Slots
