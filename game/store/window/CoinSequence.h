#pragma once

#include <cstdint>
#include <memory>

#include "game/core/events/EventChannels.h"

// How a cell's amount grows before the player's eyes: from the one that is struck out, to the one that is
// sold, to the one with the league's bonus. Code gives the three numbers; the cell's animation says when.
namespace Slots {

class AnimateLabelCounting;

// On a coin value: passes the numbers on to whatever content has bound.
class StoreProductEventHandler : public Engine::Component {
public:
    // -1 until they are set.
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

// Beside the cell's animation, for its clips to call.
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

// One step of the sequence: content gives it two numbers beforehand, and later lets it count.
class StoreCoinCount : public Engine::Component {
public:
    void SetFrom(std::int64_t coins) { _from = coins; }
    void SetTo(std::int64_t coins) { _to = coins; }
    void Count();  // once, and only if there is something to gain

private:
    Engine::Ref<AnimateLabelCounting> _label;
    float _seconds = 0.6f;
    AUTHORED(StoreCoinCount, _label, _seconds, SetFrom, SetTo, Count)

    std::optional<std::int64_t> _from;
    std::int64_t _to = 0;
};

}  // namespace Slots
