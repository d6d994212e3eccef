/*
 * Turns a request for a dragon or ice sound into a one-shot event, which Play reads from the
 * configuration through the getter it is given.
 */
#include "game/features/random_symbols/VezIzevodAudio.h"

#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"

namespace Slots::VezIzevod {

static const Engine::Described<AudioConfig, BaseRandomSymbolFeatureAudioConfig> sounds(
    "VezIzevod.AudioConfig");

// Up to 3 wilds give the first sound, 4 to 8 the second, and 9 or more the third.
void AudioController::PlayWildsAppear(int argCount) const {
    Play(argCount <= 3   ? &AudioConfig::WildsAppear_1
         : argCount <= 8 ? &AudioConfig::WildsAppear_2
                         : &AudioConfig::WildsAppear_3);
}

// A sound that is not set is skipped, just as a missing configuration is.
void AudioController::Play(const AudioConfig::Sound& (AudioConfig::*sound)() const) const {
    if (!_audioConfig || !_audioConfig->IsValid()) return;
    if (const auto& event = (*_audioConfig.*sound)()) AudioManager::Instance()->TriggerOneShot(event->id);
}

}  // namespace Slots::VezIzevod
