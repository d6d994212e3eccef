/*
 * Holds the sounds for locking symbols as an authored asset, together with a controller that plays
 * them. The feature passes its configuration to the controller, which keeps it only if it is
 * marked valid and otherwise stays silent.
 */
#pragma once

#include "game/audio/AudioEvent.h"

namespace Slots {
class BaseLockingSymbolFeatureAudioConfig : public Engine::Asset {};
}  // namespace Slots

namespace Slots::VovaZuva {

class AudioConfig : public BaseLockingSymbolFeatureAudioConfig {
public:
    using Sound = std::shared_ptr<AudioEvent>;

    // This is an authored flag and is not worked out from the sounds, so a valid configuration may
    // still lack some of them.
    bool IsValid() const { return _isValid; }
    const Sound& WolfHowlStart() const { return _freeSpinsStartWolfHowl; }
    const Sound& WolfHowlEnd() const { return _freeSpinsEndWolfHowl; }
    const Sound& BonusIntroTransition() const { return _bonusIntroTransition; }
    const Sound& WildsLand_1() const { return _wildsLand_1; }
    const Sound& WildsLand_2() const { return _wildsLand_2; }
    const Sound& WildsLand_3() const { return _wildsLand_3; }
    const Sound& WildsLand_4() const { return _wildsLand_4; }
    const Sound& WildsLand_5() const { return _wildsLand_5; }
    const Sound& WildTransforms() const { return _wildTransforms; }

private:
    Sound _freeSpinsStartWolfHowl, _freeSpinsEndWolfHowl, _bonusIntroTransition, _wildsLand_1, _wildsLand_2,
        _wildsLand_3, _wildsLand_4, _wildsLand_5, _wildTransforms;
    bool _isValid = false;

    AUTHORED(AudioConfig, _freeSpinsStartWolfHowl, _freeSpinsEndWolfHowl, _bonusIntroTransition, _wildsLand_1,
             _wildsLand_2, _wildsLand_3, _wildsLand_4, _wildsLand_5, _wildTransforms, _isValid)
};

// The sounds of symbols that lock. Silent without a valid configuration.
class AudioController {
public:
    // Without an argument the controller is silent, which lets an owner hold one as a plain member
    // and assign the real one later.
    explicit AudioController(std::shared_ptr<AudioConfig> audioConfig = nullptr);

    void PlayWolfHowlStart() const { Play(&AudioConfig::WolfHowlStart); }
    void PlayWolfHowlEnd() const { Play(&AudioConfig::WolfHowlEnd); }
    void PlayWildsLand(int argCount) const;  // each of the first five in a spin has a sound of its own
    void PlayWildsTransform() const;

private:
    // Plays the sound that the getter returns as a one-shot, or nothing if the configuration or
    // the sound is null.
    void Play(const AudioConfig::Sound& (AudioConfig::*sound)() const) const;

    std::shared_ptr<AudioConfig> _audioConfig;  // null, or a valid configuration
};

}  // namespace Slots::VovaZuva
