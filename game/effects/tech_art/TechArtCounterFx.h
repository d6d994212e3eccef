#pragma once

#include <string>
#include <vector>

#include "engine/object/OfThisRun.h"
#include "engine/ui/Label.h"
#include "game/core/events/EventChannels.h"

namespace Slots {

// Counts from the number that a label shows to a goal, which is reached exactly. While it counts, it ignores
// further goals. At the end it can pass a value on to another counter.
class TechArtCounterFx : public Engine::Component {
public:
    void StartCount(std::int64_t goal) { Count(goal, ""); }
    void DebugCountUp(float goal);
    // Counts to the cached value, unless that is negative. `sounds` has the form "loop*end": the loop plays
    // as long as any counter needs it, and then the end sound is played.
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
    bool ReleaseSound();  // returns true if no other counter needs the sound any more

    // The number of further counters that need the playing sound.
    static inline auto& stackCount = Engine::OfThisRun<int>();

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
