/*
 * Plays the sounds of locking symbols through the audio manager. The constructor drops an invalid
 * configuration, so the play methods need only test for null. A sound that is not set is skipped.
 */
#include "game/features/locking_symbols/VovaZuvaAudio.h"

#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"

namespace Slots {
DESCRIBED(BaseLockingSymbolFeatureAudioConfig, Engine::Asset);
}  // namespace Slots

namespace Slots::VovaZuva {

static const Engine::Described<AudioConfig, BaseLockingSymbolFeatureAudioConfig> sounds(
    "VovaZuva.AudioConfig");

AudioController::AudioController(std::shared_ptr<AudioConfig> audioConfig) {
    if (audioConfig && audioConfig->IsValid()) _audioConfig = std::move(audioConfig);
}

// The count starts at 1: 3 plays the third landing sound, while 0 or 6 plays nothing.
void AudioController::PlayWildsLand(int argCount) const {
    constexpr std::array kLandings = {&AudioConfig::WildsLand_1, &AudioConfig::WildsLand_2,
                                      &AudioConfig::WildsLand_3, &AudioConfig::WildsLand_4,
                                      &AudioConfig::WildsLand_5};
    if (argCount >= 1 && argCount <= std::ssize(kLandings)) Play(kLandings[std::size_t(argCount - 1)]);
}

void AudioController::PlayWildsTransform() const {
    if (_audioConfig && _audioConfig->WildTransforms())
        AudioManager::Instance()->Trigger(_audioConfig->WildTransforms());
}

// Takes a getter instead of a sound, so that the configuration is tested before anything is read
// from it.
void AudioController::Play(const AudioConfig::Sound& (AudioConfig::*sound)() const) const {
    if (!_audioConfig) return;
    if (const auto& event = (*_audioConfig.*sound)()) AudioManager::Instance()->TriggerOneShot(event->id);
}

}  // namespace Slots::VovaZuva
