#pragma once

#include <cstdint>
#include <string>

#include "engine/animation/Curve.h"
#include "engine/object/Routine.h"
#include "game/core/events/EventChannels.h"

namespace Slots {

// Counts along a curve, and passes each number to its listeners as a text. It has no label of its own.
class CountingText : public Engine::Component {
public:
    void StartCounting();   // replaces a running count
    void FinishCounting();  // jumps to the end and updates the text, but doesn't raise `FinishedCounting`
    bool CurrentlyCounting() const { return _count.IsRunning(); }

    std::int64_t StartValue() const { return _startValue; }
    void SetStartValue(std::int64_t value) { _startValue = value; }
    std::int64_t EndValue() const { return _endValue; }
    void SetEndValue(std::int64_t value) { _endValue = value; }
    float Duration() const { return _duration; }
    void SetDuration(float seconds) { _duration = seconds; }
    float SecondsBetweenCountUpdate() const { return _secondsBetweenCountUpdate; }
    void SetSecondsBetweenCountUpdate(float seconds) { _secondsBetweenCountUpdate = seconds; }
    const std::string& DisplayTextFormat() const { return _displayTextFormat; }
    void SetDisplayTextFormat(std::string format) { _displayTextFormat = std::move(format); }
    bool StartAnimatingWhenEnabled() const { return _startAnimatingWhenEnabled; }
    void SetStartAnimatingWhenEnabled(bool start) { _startAnimatingWhenEnabled = start; }

    Engine::Event<>& FinishedCounting() { return _finishedCounting; }
    StringVexelEvent& TextUpdated() { return _textUpdated; }

    void OnEnabled() override;
    void OnStarted() override;

private:
    Engine::Routine Count();
    void Publish(std::int64_t value);

    std::int64_t _startValue = 0, _endValue = 1;
    float _duration = 5;                   // seconds
    float _secondsBetweenCountUpdate = 0;  // 0 to update in every frame
    Engine::Curve _countingCurve = Engine::Curve::Linear();
    std::string _displayTextFormat = "n0";
    bool _startAnimatingWhenEnabled = false;
    StringVexelEvent _textUpdated;
    Engine::Event<> _finishedCounting;
    AUTHORED(CountingText, _startValue, _endValue, _duration, _secondsBetweenCountUpdate, _countingCurve,
             _displayTextFormat, _startAnimatingWhenEnabled, _textUpdated, _finishedCounting, StartCounting,
             FinishCounting)

    Engine::RoutineHandle _count;
};

}  // namespace Slots
