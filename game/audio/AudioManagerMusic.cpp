/*
 * Plays music on pooled channels and handles pausing and fading. TriggerMusic moves a channel from
 * `_musicLoopsPool` to `_musicLoops`, and Release moves it back. `_fadingIn` and `_fadingOut` name
 * the channels in use whose volume is changing, and a single routine for each direction serves its
 * whole list. Pausing, stopping or starting a fade therefore first ends running fades: StopFadeOut
 * releases its pieces, while StopFadeIn puts its pieces at full volume at once.
 */
#include "engine/object/Clock.h"
#include "game/audio/AudioManager.h"
#include "game/core/collections/Lists.h"

// Music has two channels, so that one piece can fade into the next. While music is switched off, its pieces
// change silently, so that the right one is heard when it is switched on.
namespace Slots {

using Engine::Routine;

AudioManager::AudioSourceController* AudioManager::TriggerThemedMusic(std::string_view prefix,
                                                                      std::string_view themeName,
                                                                      std::string_view suffix) {
    return TriggerMusic(GetThemedEventName(prefix, themeName, suffix));
}

AudioManager::AudioSourceController* AudioManager::TriggerMusic(std::string_view id, float delay,
                                                                bool stopAllOtherMusic) {
    // Pieces that have ended must go first, or the loop below would take one for music that is
    // still playing and start nothing.
    ReleaseFinishedMusic();
    for (AudioSourceController* channel : _musicLoops) {
        if (channel->id != id) continue;
        // Being triggered again counts as being remembered, so FadeForgottenMusic starts its count
        // anew.
        channel->musicFadeMark = 0;
        std::erase(_fadingOut, channel);
        std::erase(_fadingIn, channel);
        Continue(*channel);
        return nullptr;  // the music was already playing
    }

    AudioInst* found = FindEvent(id);
    if (!found) return nullptr;
    // Stopped only now, so that an unknown id or music that is already playing leaves the planned
    // next piece alone.
    _musicFollowUp.Stop();
    if (stopAllOtherMusic) StopFadeOut();
    // If every channel is in use and none is paused or fading out, nothing is freed and the new
    // piece is not started.
    if (_musicLoopsPool.empty()) ReleaseUnheardMusic();
    if (_musicLoopsPool.empty()) return nullptr;
    AudioSourceController* channel = _musicLoopsPool.front();
    _musicLoopsPool.erase(_musicLoopsPool.begin());
    _musicLoops.push_back(channel);

    const std::shared_ptr<AudioEvent> event = found->AudioEventReference;
    SetUp(*channel, *found);
    channel->audioSource.SetLoop(event->loops);
    channel->audioSource.SetMute(!PrefsMusicEnabled());
    Start(*channel, *found, DelayOf(*event, delay));
    channel->SetEffectiveMusicVolume();
    if (event->linkedEvent) _musicFollowUp = StartRoutine(FollowUp(channel, event->linkedEvent));
    return channel;
}

void AudioManager::ReleaseFinishedMusic() {
    // Loops over a copy, because Release erases from `_musicLoops`.
    for (AudioSourceController* channel : std::vector(_musicLoops))
        if (channel->IsOver(channel->soundCount)) Release(channel);
}

// Frees a channel for the next piece: one that is paused, or else one that is fading out.
void AudioManager::ReleaseUnheardMusic() {
    const auto unheard =
        std::ranges::find_if(_musicLoops, [](auto* channel) { return channel->audioSource.IsPaused(); });
    if (unheard != _musicLoops.end())
        Release(*unheard);
    else if (!_fadingOut.empty())
        Release(_fadingOut.front());
}

// Leaves no list pointing to the channel, so that no fade touches it once it serves another piece.
// Callers that loop over one of these lists must work on a copy or on an exchanged list.
void AudioManager::Release(AudioSourceController* channel) {
    std::erase(_fadingOut, channel);
    std::erase(_fadingIn, channel);
    std::erase(_musicLoops, channel);
    _musicLoopsPool.push_back(channel);
    channel->audioSource.SetClip(nullptr);
}

// Ends a pause and undoes any fade in one step: the piece is at full volume at once, wherever its
// fade had got to.
void AudioManager::Continue(AudioSourceController& channel) {
    channel.isHeldBack = false;
    channel.audioSource.Resume();
    channel.fade = 1;
    channel.SetEffectiveMusicVolume();
}

bool AudioManager::IsMusicPlaying(std::string_view id) const {
    return std::ranges::any_of(
        _musicLoops, [&](auto* c) { return (id.empty() || c->id == id) && c->audioSource.IsPlaying(); });
}

bool AudioManager::IsOnlyMusic(std::string_view id) const {
    return IsMusicPlaying(id) && std::ranges::none_of(_musicLoops, [&](auto* c) {
               return c->id != id && c->audioSource.IsPlaying();
           });
}

std::vector<std::string> AudioManager::PlayingMusic() const {
    std::vector<std::string> ids;
    for (const auto* channel : _musicLoops)
        if (channel->audioSource.IsPlaying()) ids.push_back(channel->id);
    return ids;
}

// Music with a `musicFadeStart` fades out if it was not triggered again for that time.
void AudioManager::FadeForgottenMusic(AudioSourceController& channel) {
    // Time spent paused does not count towards being forgotten.
    if (!channel.audioSource.IsPlaying()) return;
    channel.musicFadeMark += Engine::Time().delta;
    // With a start of 10 and a duration of 2, the volume begins to fall once the mark passes 10
    // and reaches 0 about 2 seconds later. The channel stays in use, so a new trigger brings the
    // piece back without restarting it.
    if (channel.musicFadeMark <= channel.musicFadeStart || channel.musicFadeDuration <= 0) return;
    channel.fade = std::max(0.f, channel.fade - Engine::Time().delta / channel.musicFadeDuration);
    channel.SetEffectiveMusicVolume();
}

// ---- Pausing ----

void AudioManager::MusicPause(std::string_view id) {
    StopFadeOut();
    StopFadeIn();
    // Pieces that are already paused must not return with the piece that plays now.
    const bool isAnyHeard = IsMusicPlaying();
    // Only a pause of all music sets the marks, and only while something is heard, so a second
    // pause in a row keeps them. If A was paused by its id and B plays, pausing everything marks B
    // alone, and MusicUnPause without an id resumes just B.
    for (AudioSourceController* channel : _musicLoops) {
        if (!id.empty() && channel->id != id) continue;
        if (id.empty() && isAnyHeard) channel->isHeldBack = channel->audioSource.IsPlaying();
        channel->audioSource.Pause();
    }
}

void AudioManager::MusicUnPause(std::string_view id) {
    StopFadeIn();
    for (AudioSourceController* channel : _musicLoops) {
        // Without an id only marked pieces return; with an id that piece returns, marked or not.
        if (id.empty() ? !channel->isHeldBack : channel->id != id) continue;
        // It was being faded out in order to be paused.
        if (_pausesAfterFade) std::erase(_fadingOut, channel);
        Continue(*channel);
    }
    // With no piece left to fade, the routine would otherwise run to its end and still call
    // `finished`.
    if (_fadingOut.empty()) _fadeOut.Stop();
}

bool AudioManager::PauseMusicForSounds() {
    if (!GetSFXEnabled()) return false;
    MusicPause();
    return true;
}

void AudioManager::MusicStop() {
    // The follow-up goes first, so that it cannot start another piece after the stop.
    _musicFollowUp.Stop();
    StopFadeOut();
    StopFadeIn();
    while (!_musicLoops.empty()) Release(_musicLoops.front());
}

// ---- Fades ----

static float LongestFade(const std::vector<AudioManager::AudioSourceController*>& channels) {
    // All pieces in a fade share the longest time: durations of 1 and 3 seconds give 3 for both.
    // An empty list gives 0.
    float longest = 0;
    for (const auto* channel : channels) longest = std::max(longest, channel->musicFadeDuration);
    return longest;
}

void AudioManager::FadeMusicOut(float delay, std::function<void()> finished, std::string_view musicId,
                                bool pauseAfterFade) {
    // A named piece that is not playing ends the call here, and `finished` is not called.
    if (!musicId.empty() && !IsMusicPlaying(musicId)) return;
    const auto isMeant = [&](auto* channel) { return musicId.empty() || channel->id == musicId; };
    // Taken off the list before StopFadeOut, which releases whatever is still on it.
    std::erase_if(_fadingOut, isMeant);  // a running fade continues from its present volume
    StopFadeOut();
    _pausesAfterFade = pauseAfterFade;
    std::ranges::copy_if(_musicLoops, std::back_inserter(_fadingOut), isMeant);
    _fadeOut = StartRoutine(FadeOut(delay, std::move(finished)));
}

Routine AudioManager::FadeOut(float delay, std::function<void()> finished) {
    co_await Fade(delay, LongestFade(_fadingOut), [this](float part) {
        for (AudioSourceController* channel : _fadingOut) {
            std::erase(_fadingIn, channel);
            // The smaller value wins, so volume never jumps up. A piece already at 0.4 stays there
            // until `part` passes 0.6, then falls with the rest.
            channel->fade = std::min(channel->fade, 1 - part);
            channel->SetEffectiveMusicVolume();
        }
    });
    // The list is emptied before the loop, because Release erases from it.
    for (AudioSourceController* channel : std::exchange(_fadingOut, {}))
        _pausesAfterFade ? channel->audioSource.Pause() : Release(channel);
    // Cleared before `finished` runs, since that may start a new fade whose routine must not be
    // overwritten.
    _fadeOut = {};
    SafeInvoke(finished);
}

// Ends the music that was fading out, because the next fade starts at once.
void AudioManager::StopFadeOut() {
    _fadeOut.Stop();
    for (AudioSourceController* channel : std::exchange(_fadingOut, {})) Release(channel);
}

void AudioManager::FadeMusicIn(std::string_view musicId, float delay, std::function<void()> finished) {
    // Must be read before StopFadeIn and TriggerMusic, which change both conditions. A piece
    // already heard in full is not faded in again, though the routine still runs and calls
    // `finished`.
    const bool isHeard = IsMusicPlaying(musicId) && _fadingIn.empty();
    StopFadeIn();
    // Delays of sounds are in real time.
    TriggerMusic(musicId, delay / std::max(0.01f, Engine::Time().scale));
    const AudioInst* event = FindEvent(musicId);
    if (!event) return;
    if (!isHeard)
        std::ranges::copy_if(_musicLoops, std::back_inserter(_fadingIn), [&](auto* channel) {
            return channel->id == musicId && channel->musicFadeDuration > 0;
        });
    // Converts the opposite way to the delay above: at a time scale of 0.5, a duration of 2 is
    // passed on as 1.
    const float duration = event->AudioEventReference->musicFadeDuration * Engine::Time().scale;
    _fadeIn = StartRoutine(FadeIn(delay, duration, std::move(finished)));
}

Routine AudioManager::FadeIn(float delay, float duration, std::function<void()> finished) {
    const auto fade = [this](float part) {
        for (AudioSourceController* channel : _fadingIn) {
            channel->fade = part;
            channel->SetEffectiveMusicVolume();
        }
    };
    fade(0);  // otherwise the music would start at full volume
    co_await Fade(delay, duration, fade);
    _fadingIn.clear();
    _fadeIn = {};
    SafeInvoke(finished);
}

void AudioManager::StopFadeIn() {
    _fadeIn.Stop();
    for (AudioSourceController* channel : std::exchange(_fadingIn, {})) Continue(*channel);
}

}  // namespace Slots
