#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "game/audio/AudioManager.h"
#include "game/core/collections/Lists.h"

// One-shots and looped effects.
namespace Slots {

using Engine::Routine;
using Engine::SoundSource;

void AudioManager::Trigger(std::string_view id, std::string_view suffix) {
    if (const AudioInst* found = FindEvent(id, suffix)) Trigger(found->AudioEventReference, suffix);
}

void AudioManager::Trigger(const std::shared_ptr<AudioEvent>& event, std::string_view suffix) {
    if (!event) return;
    if (event->Name().empty()) return Engine::LogError("A sound that is in no event set cannot be heard");
    switch (event->style) {
        case eAudioEventId::LoopedSFX: TriggerLoopedSFX(event->Name(), suffix); break;
        case eAudioEventId::MusicLoop: TriggerMusic(event->Name()); break;
        case eAudioEventId::ResetSequenceOnLinkedEvent: ResetEventSequence(event->linkedEvent); break;
        case eAudioEventId::OneShotSFX:
        case eAudioEventId::Stinger: TriggerOneShot(event->Name(), suffix); break;
    }
}

void AudioManager::ResetEventSequence(const std::shared_ptr<AudioEvent>& event) {
    if (event) ResetAudioEventSequence(event->Name());
}

void AudioManager::ResetAudioEventSequence(std::string_view id) {
    if (AudioInst* event = FindEvent(id)) event->bucketIndex = 0;
}

// ---- One-shots ----

SoundSource* AudioManager::TriggerOneShot(std::string_view id, float delay) {
    return TriggerOneShot(id, {}, delay);
}

SoundSource* AudioManager::TriggerThemedOneShot(std::string_view prefix, std::string_view themeName,
                                                std::string_view suffix) {
    return TriggerOneShot(GetThemedEventName(prefix, themeName, suffix));
}

static AudioManager::AudioSourceController* FindFree(auto& channels) {
    const auto free = std::ranges::find_if(channels, [](auto& c) { return !c.audioSource.IsPlaying(); });
    return free != channels.end() ? &*free : nullptr;
}

// Seconds between events with the same clip; seconds that an older sound fades.
static constexpr float kStagger = 0.07f, kLetRing = 0.5f;

// A channel that starts the same clip at the same moment. Together they would only be louder, or out of tune.
AudioManager::AudioSourceController* AudioManager::FindTwin(const AudioSourceController& channel,
                                                            float delay) {
    constexpr double kMoment = 0.03;
    const double beginning = Engine::Time().real + double(delay);
    const auto twin = std::ranges::find_if(_oneShots, [&](const AudioSourceController& other) {
        return &other != &channel && other.audioSource.IsPlaying() &&
               other.audioSource.Clip() == channel.audioSource.Clip() &&
               std::abs(other.beginning - beginning) < kMoment;
    });
    return twin != _oneShots.end() ? &*twin : nullptr;
}

SoundSource* AudioManager::TriggerOneShot(std::string_view id, std::string_view suffix, float delay,
                                          float /*fade*/, bool /*fadeOut*/) {
    AudioInst* found = FindEvent(id, suffix);
    if (!found) return nullptr;
    const std::shared_ptr<AudioEvent> event = found->AudioEventReference;
    if (event->style == eAudioEventId::ResetSequenceOnLinkedEvent) {
        ResetEventSequence(event->linkedEvent);
        return nullptr;
    }
    AudioSourceController* channel = FindFree(_oneShots);
    if (!channel) return nullptr;

    SetUp(*channel, *found);
    delay = DelayOf(*event, delay);
    while (AudioSourceController* twin = FindTwin(*channel, delay)) {
        if (twin->id != channel->id) {
            delay += kStagger;
            continue;
        }
        channel->Reset();
        return &twin->audioSource;
    }
    if (event->bDuckAudio) {  // if several sounds duck, the last one decides how much
        _duckingChannel = channel;
        _duckingSound = channel->soundCount;
        _duckedTo = event->DuckingVolume;
    }
    Start(*channel, *found, delay);
    channel->SetEffectiveSFXVolume();
    StartRoutine(RelieveOlder(channel));
    if (event->linkedEvent) {
        _followUp.Stop();
        _followUp = StartRoutine(FollowUp(channel, event->linkedEvent));
    }
    return &channel->audioSource;
}

// Each click is heard: one that has made no sound in its frame, whether by the button's listeners or by an
// animator that they have started, has the sound that most buttons have.
void AudioManager::AnswerClick() {
    const std::optional<double> clicked = std::exchange(_clicked, {});
    if (!clicked) return;
    const bool hasOwnSound = std::ranges::any_of(_oneShots, [&](const AudioSourceController& channel) {
        return channel.audioSource.IsPlaying() && channel.beginning >= *clicked;
    });
    if (!hasOwnSound) TriggerOneShot("button_press_event");
}

// As soon as this sound begins, older ones of the same clip fade out, and a fanfare also ends older jingles,
// which may have another key. If it is stopped before, they go on.
Routine AudioManager::RelieveOlder(AudioSourceController* channel) {
    const int sound = channel->soundCount;
    while (!channel->IsOver(sound) && Engine::Time().real < channel->beginning) co_await Engine::NextFrame();
    if (channel->IsOver(sound)) co_return;
    for (AudioSourceController& older : _oneShots)
        if (older.audioSource.IsPlaying() && older.beginning + kLetRing < channel->beginning &&
            (older.audioSource.Clip() == channel->audioSource.Clip() ||
             (channel->isFanfare && older.isJingle)))
            StartRoutine(FadeOneShotOut(&older, kLetRing, {}));
}

// Lowers all other sounds quickly, and raises them slowly as the sound dies away or is stopped.
void AudioManager::FollowDucking() {
    constexpr float kFall = 0.15f, kRise = 0.6f;  // seconds for a change between silence and full volume
    const bool isHeard = GetSFXEnabled() && _duckingChannel && !_duckingChannel->IsOver(_duckingSound) &&
                         _duckingChannel->fade > 0 && !_duckingChannel->HasDiedAway();
    if (!isHeard) _duckedTo = 1;
    const float away = _duckedTo - _duckedVolumePercentage;
    if (away == 0) {
        if (!isHeard) _duckingChannel = nullptr;
        return;
    }
    const float step = Engine::Time().realDelta / (away < 0 ? kFall : kRise);
    _duckedVolumePercentage =
        std::abs(away) <= step ? _duckedTo : _duckedVolumePercentage + std::copysign(step, away);
    ReapplyVolumeLevels();
}

bool AudioManager::AudioSourceController::HasDiedAway() const {
    return audioSource.Clip() && audioSource.PlaybackTime() > audioSource.Clip()->HeardLength();
}

void AudioManager::StopOneShots() {
    _followUp.Stop();
    for (AudioSourceController& channel : _oneShots) channel.audioSource.Stop();
}

bool AudioManager::IsOneShotPlaying(std::string_view id) const {
    return std::ranges::any_of(_oneShots, [&](auto& c) { return c.id == id && c.audioSource.IsPlaying(); });
}

void AudioManager::FadeActiveAudioStyle(float duration, eAudioEventId style, std::function<void()> finished,
                                        bool useAudioEventDuration) {
    for (AudioSourceController& channel : _oneShots) {
        const AudioInst* event = channel.audioSource.IsPlaying() ? FindEvent(channel.id) : nullptr;
        if (!event || event->AudioEventReference->style != style) continue;
        StartRoutine(
            FadeOneShotOut(&channel, useAudioEventDuration ? channel.musicFadeDuration : duration, finished));
    }
}

// The silent sound plays on until its clip ends. After that the channel may already play another sound.
Routine AudioManager::FadeOneShotOut(AudioSourceController* channel, float duration,
                                     std::function<void()> finished) {
    const int sound = channel->soundCount;
    while (!channel->IsOver(sound) && channel->fade > 0) {
        channel->fade = duration > 0 ? std::max(0.f, channel->fade - Engine::Time().delta / duration) : 0;
        channel->SetEffectiveSFXVolume();
        co_await Engine::NextFrame();
    }
    SafeInvoke(finished);
}

// ---- Looped effects ----

SoundSource* AudioManager::TriggerLoopedSFX(std::string_view id, std::string_view suffix, float delay) {
    if (_loopFade.IsRunning() && _fadingLoopedSFXId == id) {
        StopSound(id);
        StopLoopFade();
    }
    AudioInst* found = FindEvent(id, suffix);
    if (!found) return nullptr;
    const std::shared_ptr<AudioEvent> event = found->AudioEventReference;
    for (AudioSourceController& channel : _loops)  // a loop that is playing already goes on
        if (channel.id == event->Name() && channel.audioSource.Loop() && channel.audioSource.IsPlaying())
            return &channel.audioSource;
    AudioSourceController* channel = FindFree(_loops);
    if (!channel) return nullptr;

    SetUp(*channel, *found);
    channel->audioSource.SetLoop(event->loops);
    Start(*channel, *found, DelayOf(*event, delay));
    channel->SetEffectiveSFXVolume();
    return &channel->audioSource;
}

void AudioManager::StopAudioLoops() {
    for (AudioSourceController& channel : _loops) channel.audioSource.Stop();
}

bool AudioManager::IsLoopedSFXPlaying(std::string_view id) const {
    return std::ranges::any_of(_loops, [&](auto& c) { return c.id == id && c.audioSource.IsPlaying(); });
}

std::vector<std::string> AudioManager::PlayingLoops() const {
    std::vector<std::string> ids;
    for (const auto& channel : _loops)
        if (channel.audioSource.IsPlaying()) ids.push_back(channel.id);
    return ids;
}

// A loop that plays only once is a shower of coins, whose last ones are hardly heard.
bool AudioManager::AreSoundsHeard() const {
    const auto isHeard = [](const AudioSourceController& channel) {
        return channel.audioSource.IsPlaying() && channel.fade > 0 && !channel.HasDiedAway();
    };
    const auto goesOn = [](const AudioSourceController& channel) {
        return channel.audioSource.IsPlaying() && channel.audioSource.Loop();
    };
    return GetSFXEnabled() &&
           (std::ranges::any_of(_oneShots, isHeard) || std::ranges::any_of(_loops, goesOn));
}

void AudioManager::FadeLoopedSFX(std::string_view id, float delay, std::function<void()> finished) {
    StopLoopFade();
    const auto channel = std::ranges::find(_loops, id, &AudioSourceController::id);
    if (channel == _loops.end())
        return Engine::LogWarning("No Audio Source Controller found with ID: " + std::string(id));
    _fadingLoopedSFXId = id;
    _loopFade = StartRoutine(FadeLoopOut(&*channel, delay, std::move(finished)));
}

Routine AudioManager::FadeLoopOut(AudioSourceController* channel, float delay,
                                  std::function<void()> finished) {
    const int sound = channel->soundCount;
    co_await Fade(delay, channel->musicFadeDuration, [=](float part) {
        if (channel->soundCount != sound) return;  // the channel already plays another loop
        channel->fade = 1 - part;
        channel->SetEffectiveSFXVolume();
    });
    if (channel->soundCount == sound) channel->audioSource.SetClip(nullptr);
    _loopFade = {};
    SafeInvoke(finished);
}

// ---- All kinds ----

void AudioManager::StopSound(std::string_view id) {
    // A copy, because `id` may refer to the text of a channel that is reset here.
    const std::string stopped(id);
    for (AudioSourceController& channel : _oneShots)
        if (channel.id == stopped) channel.audioSource.Stop();
    for (AudioSourceController& channel : _loops) {
        if (channel.id != stopped || channel.IsOver(channel.soundCount)) continue;
        const AudioInst* event = FindEvent(stopped);
        if (event && event->AudioEventReference->loops) Trigger(event->AudioEventReference->linkedEvent);
        channel.audioSource.Stop();
    }
    for (AudioSourceController* channel : _musicLoops)
        if (channel->id == stopped) channel->audioSource.Stop();
}

void AudioManager::StopAllAudio() {
    MusicStop();
    StopOneShots();
    StopAudioLoops();
}

}  // namespace Slots
