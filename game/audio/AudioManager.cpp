/*
 * Keeps the loaded event sets, a dictionary of their events by name, and the channels that play
 * them. Loading or unloading a set rebuilds the dictionary. To play an event, `SetUp` first clears
 * a channel and copies the event's values and chosen clip to it, then `Start` picks the position
 * and begins playback; `FollowUp` waits for the end to trigger a linked event. A channel's volume
 * is normally the product of event volume, fade, ducking and the player's setting, but
 * `OnLateFrame` replaces it in each frame for sounds with a fade curve.
 */
#include "game/audio/AudioManager.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioEventSet.h"
#include "game/core/content/BundleManager.h"

namespace Slots {

using Engine::Component;
using Engine::Routine;
DESCRIBED(AudioManager, Component);

namespace Preferences = Engine::Preferences;

AudioManager* AudioManager::Instance() {
    if (!_instance) {
        Engine::SceneObject& host = Engine::TheScenes().Persistent().AddChild("_AudioManager (Singleton)");
        _instance = &host.Add<AudioManager>();
    }
    return _instance;
}

void AudioManager::OnCreated() {
    // The pool holds pointers into the fixed array `_music`, so they stay valid while channels
    // move between the free and the used list.
    for (AudioSourceController& channel : _music) _musicLoopsPool.push_back(&channel);
    // A click is only noted here; `OnLateFrame` deals with it through `AnswerClick`.
    Engine::Button::AnyClicked().Add(this, [this] { _clicked = Engine::Time().real; });
    StartRoutine(LoadCoreSets());
}

// Waits for the core sets. They are part of the game itself, so that even the first button clicks, or of a
// bundle that is still being loaded.
Routine AudioManager::LoadCoreSets() {
    std::vector<std::shared_ptr<AudioEventSet>> sets;
    for (const char* path : {"Audio/AES_0_Core", "Audio/AES_0_RealWorldRewards"}) {
        const auto load = [path] { return BundleManager::Instance()->LoadAsset<AudioEventSet>("", path); };
        std::shared_ptr<AudioEventSet> set;
        while (!(set = load())) co_await Engine::Seconds(0.1);
        sets.push_back(set);
    }
    // Registering starts when both sets are there. As the first event of a name wins, the first
    // core set takes precedence over the second, and sets loaded during the wait take precedence
    // over both.
    for (const auto& set : sets) LoadAudioEventSet(set, false);
    _followsSettings = true;
}

// ---- Event sets ----

void AudioManager::LoadAudioEventSet(const std::shared_ptr<AudioEventSet>& set, bool transient) {
    // A set that is already loaded stays as it is, including its transient flag: loading a
    // permanent set again as transient does not change when it is unloaded.
    if (!set || std::ranges::count(_loadedAudioEventSets, set)) return;
    set->SetTransient(transient);
    _loadedAudioEventSets.push_back(set);
    RebuildDictionary();
}

void AudioManager::UnloadAudioEventSet(const std::shared_ptr<AudioEventSet>& set) {
    if (!set) return;
    std::erase(_loadedAudioEventSets, set);
    // Building anew from the remaining sets brings back events that the removed set had hidden by
    // having the same names.
    RebuildDictionary();
}

void AudioManager::UnloadAllTransientAudioEventSets() {
    std::erase_if(_loadedAudioEventSets, [](const auto& set) { return set->IsTransient(); });
    RebuildDictionary();
}

// If several events have the same name, the first one wins. All sequences of clips start anew.
void AudioManager::RebuildDictionary() {
    // This destroys all entries, so a pointer from `FindEvent` must not be kept while sets are
    // loaded or unloaded.
    _audioInstanceDictionary.clear();
    for (const auto& set : _loadedAudioEventSets)
        for (const auto& event : set->AudioEvents)
            if (event) _audioInstanceDictionary.try_emplace(event->Name(), AudioInst{event});
}

// With "spin" and "_fast", tries "spin_fast" first and then falls back to "spin". Null if neither
// is loaded.
AudioManager::AudioInst* AudioManager::FindEvent(std::string_view id, std::string_view suffix) {
    auto found = _audioInstanceDictionary.end();
    if (!suffix.empty()) found = _audioInstanceDictionary.find(std::string(id).append(suffix));
    if (found == _audioInstanceDictionary.end()) found = _audioInstanceDictionary.find(id);
    return found != _audioInstanceDictionary.end() ? &found->second : nullptr;
}

// Has no fallback to the plain id, unlike `FindEvent`: with a suffix, only the full name counts.
bool AudioManager::AudioEventIdExists(std::string_view id, std::string_view suffix) const {
    return _audioInstanceDictionary.contains(std::string(id).append(suffix));
}

std::vector<std::shared_ptr<AudioEvent>> AudioManager::AllLoadedAudioEvents() const {
    std::vector<std::shared_ptr<AudioEvent>> all;
    for (auto set = _loadedAudioEventSets.rbegin(); set != _loadedAudioEventSets.rend(); ++set)
        std::ranges::copy_if((*set)->AudioEvents, std::back_inserter(all),
                             [](const auto& event) { return !!event; });
    return all;
}

float AudioManager::GetClipLength(std::string_view id) const {
    for (const auto& event : AllLoadedAudioEvents()) {
        if (event->Name() != id) continue;
        const auto clip = event->GetEditorPreviewAudioClip();
        // The clip runs in real time, so at a time scale of 2 a clip of 3 seconds lasts 6 seconds
        // of game time.
        return clip ? clip->Length() * Engine::Time().scale : 0;
    }
    return 0;
}

std::string AudioManager::GetThemedEventName(std::string_view prefix, std::string_view themeName,
                                             std::string_view suffix) {
    // Empty parts leave no underscore behind: "", "Gems", "big" gives "Gems_big_event", and three
    // empty parts give just "event".
    std::string name;
    for (const std::string_view part : {prefix, themeName, suffix})
        if (!part.empty()) name.append(part) += '_';
    return name + "event";
}

// ---- The player's settings ----

constexpr std::string_view s_MusicEnabled = "AudioManager_MusicEnabled";
constexpr std::string_view s_MusicVolume = "AudioManager_MusicVolume";
constexpr std::string_view s_SFXEnabled = "AudioManager_SFXEnabled";
constexpr std::string_view s_SFXVolume = "AudioManager_SFXVolume";

// The defaults of 1 mean that a player who has never changed a setting hears everything at full
// volume.
bool AudioManager::PrefsMusicEnabled() const { return Preferences::GetInteger(s_MusicEnabled, 1); }
float AudioManager::PrefsMusicVolume() const { return float(Preferences::GetFloat(s_MusicVolume, 1)); }
bool AudioManager::PrefsSFXEnabled() const { return Preferences::GetInteger(s_SFXEnabled, 1); }
float AudioManager::PrefsSFXVolume() const { return float(Preferences::GetFloat(s_SFXVolume, 1)); }

void AudioManager::SetMusicEnabled(bool enabled) {
    Preferences::SetInteger(s_MusicEnabled, enabled);
    FollowMusicSettings();
}

void AudioManager::SetMusicVolume(float volume) {
    Preferences::SetFloat(s_MusicVolume, volume);
    FollowMusicSettings();
}

void AudioManager::SetSFXEnabled(bool enabled) {
    Preferences::SetInteger(s_SFXEnabled, enabled);
    FollowSFXSettings();
}

void AudioManager::SetSFXVolume(float volume) {
    Preferences::SetFloat(s_SFXVolume, volume);
    FollowSFXSettings();
}

void AudioManager::FollowMusicSettings() {
    for (AudioSourceController* channel : _musicLoops) {
        // Music is muted rather than paused, so it runs on silently and is heard again at its
        // current position when the setting is turned on.
        channel->audioSource.SetMute(!PrefsMusicEnabled());
        channel->SetEffectiveMusicVolume();
    }
}

// One-shots are short, so they keep the volume with which they have started.
void AudioManager::FollowSFXSettings() {
    for (AudioSourceController& channel : _loops) {
        // Loops are paused instead. `IsOver` does not count a paused sound as over, so switching
        // effects off does not set off a linked event.
        PrefsSFXEnabled() ? channel.audioSource.Resume() : channel.audioSource.Pause();
        channel.SetEffectiveSFXVolume();
    }
}

// ---- Volume ----

void AudioManager::ReapplyVolumeLevels() {
    // Music channels are updated even while paused, so they continue at the right volume.
    for (AudioSourceController* channel : _musicLoops) channel->SetEffectiveMusicVolume();
    for (AudioSourceController& channel : _oneShots)
        if (channel.audioSource.IsPlaying()) channel.SetEffectiveSFXVolume();
    for (AudioSourceController& channel : _loops)
        if (channel.audioSource.IsPlaying()) channel.SetEffectiveSFXVolume();
}

void AudioManager::AudioSourceController::SetEffectiveVolume(bool isOn, float settingsLevel) {
    const AudioManager& manager = *Instance();
    // The channel that causes the ducking is exempt from it. For another one with an event volume
    // of 0.5, no fade, ducking to 0.4 and a setting of 0.5, the result is 0.5 * 1 * 0.4 * 0.5 =
    // 0.1.
    const float ducked = this == manager._duckingChannel ? 1 : manager._duckedVolumePercentage;
    audioSource.SetVolume(isOn ? initialVolume * fade * ducked * settingsLevel : 0);
}

void AudioManager::AudioSourceController::SetEffectiveSFXVolume() {
    SetEffectiveVolume(Instance()->GetSFXEnabled(), Instance()->GetSFXVolume());
}

void AudioManager::AudioSourceController::SetEffectiveMusicVolume() {
    SetEffectiveVolume(Instance()->GetMusicEnabled(), Instance()->GetMusicVolume());
}

void AudioManager::OnLateFrame() {
    AnswerClick();
    FollowDucking();
    // Curves are applied after `FollowDucking`, so that their volume is the one that remains in
    // this frame.
    const float sfx = GetMutedSFXVolume(1), music = GetMutedMusicVolume(1);
    // Only for one-shots does the curve scale the event's own volume. With a volume of 0.25 and a
    // curve value of 0.8, a one-shot gets 0.2 and a loop 0.8, each times the setting and the fade.
    for (AudioSourceController& channel : _oneShots) FollowCurve(channel, sfx * channel.initialVolume);
    for (AudioSourceController& channel : _loops) FollowCurve(channel, sfx);
    for (AudioSourceController* channel : _musicLoops)
        channel->musicFadeStart > 0 ? FadeForgottenMusic(*channel) : FollowCurve(*channel, music);
}

// Only the curve decides about the volume, so such a sound is not ducked.
void AudioManager::FollowCurve(AudioSourceController& channel, float volume) {
    if (!channel.fadeCurveEnabled || channel.fadeCurve.KeyCount() == 0 || !channel.audioSource.IsPlaying())
        return;
    // The curve is read at the position in the clip, so a sound that starts in the middle also
    // starts in the middle of its curve.
    const float factor = channel.fadeCurve.Evaluate(channel.audioSource.PlaybackTime());
    channel.audioSource.SetVolume(volume * factor * channel.fade);
}

// ---- Channels ----

void AudioManager::AudioSourceController::Reset() {
    // `soundCount` is deliberately not reset: a routine that still waits for an earlier sound
    // could otherwise take a new one for its own.
    audioSource.SetClip(nullptr);
    id.clear();
    initialVolume = fade = 1;
    musicFadeStart = musicFadeDuration = musicFadeMark = 0;
    fadeCurveEnabled = isHeldBack = false;
}

bool AudioManager::AudioSourceController::IsOver(int sound) const {
    // A routine that noted sound 4 sees it as over once `SetUp` has raised the count to 5, even
    // though the channel is playing again.
    return sound != soundCount || (!audioSource.IsPlaying() && !audioSource.IsPaused());
}

void AudioManager::SetUp(AudioSourceController& channel, AudioInst& registered) {
    const AudioEvent& event = *registered.AudioEventReference;
    const float timeScale = Engine::Time().scale;
    channel.Reset();
    ++channel.soundCount;
    channel.id = event.Name();
    channel.initialVolume = event.volume;
    // Fade times are given in real seconds and converted to game time: at a time scale of 2, 5
    // seconds become 10.
    channel.musicFadeStart = event.musicFadeStart * timeScale;
    channel.musicFadeDuration = event.musicFadeDuration * timeScale;
    channel.fadeCurveEnabled = event.fadeCurveEnabled;
    channel.fadeCurve = event.fadeCurve;
    channel.isJingle = event.style == eAudioEventId::Stinger;
    channel.isFanfare = channel.isJingle || event.bDuckAudio;
    // Choosing may move the event's sequence on, so call `SetUp` just once for each sound that is
    // to be played.
    channel.audioSource.SetClip(ChooseClip(registered));
    channel.audioSource.SetPitch(event.pitch);
}

std::shared_ptr<Engine::AudioClip> AudioManager::ChooseClip(AudioInst& registered) {
    const AudioEvent& event = *registered.AudioEventReference;
    const int count = int(event.audioClips.size());
    const bool isOnePiece =
        event.style == eAudioEventId::MusicLoop && event.playbackRule != eRandomType::RandomNoRepeat;
    // Such music plays `audioClip` even if the list is filled.
    if (count == 0 || isOnePiece) return event.audioClip;

    int& index = registered.bucketIndex;
    switch (event.playbackRule) {
        case eRandomType::Random: return event.audioClips[std::size_t(Engine::RandomInteger(0, count))];
        // Three clips play in the order 0, 1, 2, 0; the index itself keeps growing until the
        // dictionary is rebuilt or the sequence is reset.
        case eRandomType::Sequentially: return event.audioClips[std::size_t(index++ % count)];
        case eRandomType::RandomNoRepeat: break;
    }
    // The step is at least 1 and less than `count`, so it can't lead back to the same clip: from 2
    // of three clips, it goes to 0 or 1. A single clip leaves no such step and is simply repeated.
    if (count > 1) index = (index + Engine::RandomInteger(1, count)) % count;
    return event.audioClips[std::size_t(index)];
}

float AudioManager::DelayOf(const AudioEvent& event, float delay) {
    // The event's own delay replaces the caller's, and only the former is converted to game time
    // here.
    return event.delay > 0 ? event.delay * Engine::Time().scale : delay;
}

void AudioManager::Start(AudioSourceController& channel, AudioInst& registered, float delay) {
    const AudioEvent& event = *registered.AudioEventReference;
    // Music without a delay ignores the playback positions.
    const bool isFromBeginning = event.style == eAudioEventId::MusicLoop && delay <= 0;
    const int positions = event.EnablePlaybackPositions ? int(event.PlaybackPositions.size()) : 0;
    if (positions > 0 && !isFromBeginning) {
        int& index = registered.positionIndex;  // avoids the same position twice in a row
        // -1 means that no position has been used yet, so any may come first. Later, from 3 of
        // four positions, steps of 1 to 3 lead to 0, 1 or 2.
        index = index < 0 ? Engine::RandomInteger(0, positions)
                          : (index + Engine::RandomInteger(1, positions)) % positions;
        channel.audioSource.SetPlaybackTime(event.PlaybackPositions[std::size_t(index)]);
    }
    channel.audioSource.PlayDelayed(delay);
    channel.beginning = Engine::Time().real + double(std::max(0.f, delay));
}

// Plays the linked event when this one is over.
Routine AudioManager::FollowUp(AudioSourceController* channel, std::shared_ptr<AudioEvent> linkedEvent) {
    // The count is captured once, when the wait begins, so `SetUp` must already have run for the
    // sound to wait for. Reuse of the channel also ends the wait.
    co_await Engine::Until([=, sound = channel->soundCount] { return channel->IsOver(sound); });
    // The link is triggered by name, so it is heard only if a loaded set has that name. All styles
    // except music go through `TriggerOneShot`.
    if (linkedEvent->style == eAudioEventId::MusicLoop)
        TriggerMusic(linkedEvent->Name());
    else
        TriggerOneShot(linkedEvent->Name());
}

// Calls `step` in each frame with the finished part of the fade, from 0 to 1. Ends one frame after the last
// call.
Routine AudioManager::Fade(float delay, float duration, std::function<void(float)> step) {
    co_await Engine::Seconds(delay);
    for (float elapsed = 0, part = 0; part < 1; co_await Engine::NextFrame()) {
        elapsed += Engine::Time().delta;
        // Capped so that the last call gets exactly 1. A duration of 1 with frames of 0.4 gives
        // 0.4, 0.8 and 1; a duration of 0 gives a single call with 1 and avoids the division.
        part = duration > 0 ? std::min(1.f, elapsed / duration) : 1;
        step(part);
    }
}

}  // namespace Slots
