#pragma once

#include <string>
#include <vector>

#include "engine/ui/Label.h"
#include "game/core/events/EventChannels.h"

namespace Slots {

// Counts a label from the number that it shows to a goal, which it reaches exactly. While it counts, it hears
// no other goal; its end may hand a value on to another counter.
class TechArtCounterFx : public Engine::Component {
public:
    void StartCount(std::int64_t goal) { Count(goal, ""); }
    void DebugCountUp(float goal);
    // To the cached value, unless that is negative. With "loop*end" the first sound runs as long as any
    // counter needs it, and the second one closes.
    void StartCountCached(const std::string& sounds);
    void StopAllSounds();
    bool IsCounting() const { return isCounting; }

    std::int64_t CachedValue() const { return cachedValue; }
    void SetCachedValue(std::int64_t value) { cachedValue = value; }
    std::int64_t NextValue() const { return nextValue; }
    void SetNextValue(std::int64_t value) { nextValue = value; }

    void OnDisabled() override;
    void CheckContent() override;

private:
    void Count(std::int64_t goal, std::string sounds);
    Engine::Routine Run(std::int64_t goal, std::string sounds);
    void TakeSound(const std::string& sounds);
    bool ReleaseSound();  // true: it was the last that needed it

    static inline int stackCount = 0;  // counters beyond the first that need the running sound

    Engine::Ref<Engine::Label> text;
    float delay = 0, duration = 1;
    std::string _stringFormat;  // "N0"
    Engine::Event<> _onStart, _onEnd;
    LongVexelEvent _nextCountEvent;
    std::shared_ptr<StringEventIdentifier> _setStartValue, _setEndValue;
    std::int64_t nextValue = 0, cachedValue = -1;

    std::vector<std::string> globalSoundArray;
    bool isCounting = false, _needsSound = false;

    AUTHORED(TechArtCounterFx, text, delay, duration, _stringFormat, _onStart, _onEnd, _nextCountEvent,
             _setStartValue, _setEndValue, nextValue, cachedValue, StartCount, DebugCountUp, StartCountCached,
             StopAllSounds, SetCachedValue, SetNextValue)
};

}  // namespace Slots
