/*
 * Forwards named moments of the slider and of the wheel to the event identifiers that content has
 * set. Each handler sends at most one identifier through `SendTo` and keeps no state, so the
 * handlers do not depend on the order of the calls.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/core/events/EventChannels.h"

// These components turn moments of the daily wheel into events, to which artists can attach effects.
namespace Slots {

class DailySpinSliderEventHandler : public Engine::Component {
public:
    void OnDay(int index) {  // `index` begins with 0; there are events for the first five days only
        const std::array days{OnDayOneEvent, OnDayTwoEvent, OnDayThreeEvent, OnDayFourEvent, OnDayFiveEvent};
        // `std::ssize` is signed like `index`, so the two compare without a conversion to
        // unsigned. `index` must be at least 0; from 5 on nothing is sent, so a longer streak
        // needs no check by the caller.
        if (index < std::ssize(days)) SendTo(days[index]);
    }

private:
    void OnIntro() { SendTo(OnIntroEvent); }
    void OnDayOne() { OnDay(0); }
    void OnDayTwo() { OnDay(1); }
    void OnDayThree() { OnDay(2); }
    void OnDayFour() { OnDay(3); }
    void OnDayFive() { OnDay(4); }
    void OnClose() { SendTo(OnOutroEvent); }

    std::shared_ptr<EventIdentifier> OnIntroEvent, OnDayOneEvent, OnDayTwoEvent, OnDayThreeEvent,
        OnDayFourEvent, OnDayFiveEvent, OnOutroEvent;
    // The private handlers are listed beside the events, so a new handler or event has to be added
    // here too.
    AUTHORED(DailySpinSliderEventHandler, OnIntroEvent, OnDayOneEvent, OnDayTwoEvent, OnDayThreeEvent,
             OnDayFourEvent, OnDayFiveEvent, OnOutroEvent, OnIntro, OnDayOne, OnDayTwo, OnDayThree, OnDayFour,
             OnDayFive, OnClose)
};

class DailySpinWheelEventHandler : public Engine::Component {
    void OnIntro() { SendTo(OnIntroEvent); }
    void OnStartSpin() { SendTo(OnStartSpinEvent); }
    void OnEndSpin() { SendTo(OnEndSpinEvent); }
    void OnClose() { SendTo(OnOutroEvent); }

    std::shared_ptr<EventIdentifier> OnIntroEvent, OnStartSpinEvent, OnEndSpinEvent, OnOutroEvent;
    AUTHORED(DailySpinWheelEventHandler, OnIntroEvent, OnStartSpinEvent, OnEndSpinEvent, OnOutroEvent,
             OnIntro, OnStartSpin, OnEndSpin, OnClose)
};

}  // namespace Slots
