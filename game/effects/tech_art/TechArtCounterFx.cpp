/*
 * Animates a label as a number counts up or down to a goal, with one text update in each frame.
 * StartCount, DebugCountUp and StartCountCached lead to Count, which starts the routine Run only
 * if no count is in progress. Run reads the label, ramps to the goal and then raises the end
 * events. The loop sound is shared by all counters through the static stackCount, so each
 * TakeSound that claims it must be matched by one ReleaseSound, and _needsSound remembers whether
 * that is still due.
 */
#include "game/effects/tech_art/TechArtCounterFx.h"

#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "game/effects/EffectTools.h"

namespace Slots {

using Engine::Component;
DESCRIBED(TechArtCounterFx, Component);

void TechArtCounterFx::DebugCountUp(float goal) { StartCount(GameUtils::ToWhole(goal)); }

void TechArtCounterFx::StartCountCached(const std::string& sounds) {
    if (isCounting || cachedValue < 0) return;
    Effects::Tell(Format("StartCount: {0}", cachedValue));
    Count(cachedValue, sounds);
}

void TechArtCounterFx::Count(std::int64_t goal, std::string sounds) {
    // The flag follows the routine instead of being set to true, so a routine that is not running
    // after this call does not block later counts.
    if (!isCounting) isCounting = Effects::Start(*this, Run(goal, std::move(sounds))).IsRunning();
}

static std::optional<std::int64_t> NumberShown(std::string text) {
    // "1,234" becomes "1234". Whole numbers are tried first, because a double cannot hold every
    // 64-bit integer exactly.
    std::erase(text, ',');
    if (const auto whole = ParseNumber<std::int64_t>(text)) return whole;
    const auto broken = ParseNumber<double>(text);
    return broken ? std::optional(GameUtils::ToWhole(*broken)) : std::nullopt;
}

Engine::Routine TechArtCounterFx::Run(std::int64_t goal, std::string sounds) {
    co_await Engine::Seconds(delay);
    // Read after the delay, so the count starts from what the label shows then, not from what it
    // showed at the request.
    const std::optional<std::int64_t> shown = NumberShown(text->Text());
    const std::int64_t start = shown.value_or(0);
    TakeSound(sounds);
    if (!shown) co_await Engine::NextFrame();
    SendTo(_setStartValue, ToText(start, _stringFormat));

    // Runs from 0 to 1, because two large numbers may be equal when they are converted to floats.
    AnimFloat ramp;
    // A count from 500 to 500 gets duration 0 instead of the full time.
    ramp.goal = 1, ramp.longGoal = goal, ramp.duration = start == goal ? 0 : duration;
    ramp.StartLerp();
    _onStart();
    while (ramp.inTransition) {
        ramp.Update();
        text->SetText(ToText(Effects::Counted(start, ramp), _stringFormat));
        co_await Engine::NextFrame();
    }

    SendTo(_setEndValue, ToText(goal, _stringFormat));
    // Index 1 exists here, because ReleaseSound returns true only after TakeSound found exactly
    // two names.
    if (ReleaseSound()) AudioManager::Instance()->TriggerLoopedSFX(globalSoundArray[1]);
    _onEnd();
    _nextCountEvent(nextValue);
    // Cleared after the events, so a handler that starts this same counter again is ignored.
    isCounting = false;
}

void TechArtCounterFx::OnDisabled() {
    // The stopped routine never reaches its own ending, so the flag and the claim on the sound are
    // given back here, without an end sound.
    StopRoutines();
    isCounting = false;
    ReleaseSound();
}

void TechArtCounterFx::CheckContent() { ToText(0, _stringFormat); }

// ---- The sound that all counters share ----

// Counts only counters that also have an end sound. Others never release the loop, and would keep it playing
// forever.
void TechArtCounterFx::TakeSound(const std::string& sounds) {
    const auto names = Split(sounds, "*");
    globalSoundArray.assign(names.begin(), names.end());
    _needsSound = names.size() == 2;
    if (!_needsSound) return;
    if (AudioManager::Instance()->IsLoopedSFXPlaying(names[0]))
        ++stackCount;
    else
        AudioManager::Instance()->TriggerLoopedSFX(names[0]);
}

bool TechArtCounterFx::ReleaseSound() {
    // Clearing the claim first makes a second call harmless to stackCount.
    if (!std::exchange(_needsSound, false)) return false;
    // With three counters, the first starts the loop and the others raise stackCount to 2. Two
    // releases bring it back to 0, and the third stops the loop.
    if (stackCount > 0) {
        --stackCount;
        return false;
    }
    if (!AudioManager::InstanceIsNull()) AudioManager::Instance()->StopSound(globalSoundArray[0]);
    return true;
}

void TechArtCounterFx::StopAllSounds() {
    for (const std::string& sound : globalSoundArray) AudioManager::Instance()->StopSound(sound);
}

}  // namespace Slots
