#pragma once

#include <cstdint>
#include <memory>

#include "game/core/events/EventChannels.h"

// Shows how the amount of a cell grows: from the struck-out amount, to the amount for sale, to the amount
// with the league's bonus. The code provides the three numbers, and the cell's animation starts each step.
namespace Slots {

class AnimateLabelCounting;

// Stands on a coin value, and passes the numbers on to the bindings in content.
class StoreProductEventHandler : public Engine::Component {
public:
    // -1 until the value is set.
    std::int64_t StrikeThruValue() const { return strikeThruValue; }
    std::int64_t TotalValue() const { return totalValue; }
    std::int64_t LeagueValue() const { return leagueValue; }

    void SetStrikeThruValue(std::int64_t coins) { _setStrikeThruValue(strikeThruValue = coins); }
    void SetTotalValue(std::int64_t coins) { _setTotalValue(totalValue = coins); }
    void SetLeagueValue(std::int64_t coins) { _setLeagueValue(leagueValue = coins); }

    void TriggerLeagueSequence() { SendTo(_leagueSequenceEvent); }

private:
    LongVexelEvent _setStrikeThruValue, _setTotalValue, _setLeagueValue;
    std::shared_ptr<EventIdentifier> _leagueSequenceEvent;
    AUTHORED(StoreProductEventHandler, _setStrikeThruValue, _setTotalValue, _setLeagueValue,
             _leagueSequenceEvent, TriggerLeagueSequence)

    std::int64_t strikeThruValue = -1, totalValue = -1, leagueValue = -1;
};

// Stands beside the cell's animator. Called by animation clips.
class StoreProductAnimationEvents : public Engine::Component {
public:
    void TriggerBaseValueEvent() { SendTo(_baseValueEvent); }
    void TriggerTotalValueEvent() { SendTo(_totalValueEvent); }
    void TriggerLeagueValueEvent() { SendTo(_leagueValueEvent); }
    void TriggerLeagueSequenceStart() { SendTo(_leagueSequenceStartEvent); }
    void TriggerLeagueSequenceEnd() { SendTo(_leagueSequenceEndEvent); }

private:
    std::shared_ptr<EventIdentifier> _baseValueEvent, _totalValueEvent, _leagueValueEvent,
        _leagueSequenceStartEvent, _leagueSequenceEndEvent;
    AUTHORED(StoreProductAnimationEvents, _baseValueEvent, _totalValueEvent, _leagueValueEvent,
             _leagueSequenceStartEvent, _leagueSequenceEndEvent, TriggerBaseValueEvent,
             TriggerTotalValueEvent, TriggerLeagueValueEvent, TriggerLeagueSequenceStart,
             TriggerLeagueSequenceEnd)
};

// A step of the sequence: content sets the two numbers first, and later starts the counting.
class StoreCoinCount : public Engine::Component {
public:
    void SetFrom(std::int64_t coins) { _from = coins; }
    void SetTo(std::int64_t coins) { _to = coins; }
    void Count();  // counts once, and only if the amount grows

private:
    Engine::Ref<AnimateLabelCounting> _label;
    float _seconds = 0.6f;
    AUTHORED(StoreCoinCount, _label, _seconds, SetFrom, SetTo, Count)

    std::optional<std::int64_t> _from;
    std::int64_t _to = 0;
};

}  // namespace Slots
