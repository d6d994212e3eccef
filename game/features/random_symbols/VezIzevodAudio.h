/*
 * Holds the authored sound events for the dragon and its ice, and the controller that plays them.
 * Each public function of the controller hands a getter of AudioConfig to the private Play, which
 * checks the configuration and then triggers the event. The controller holds only a shared
 * pointer, so the view and the dragon can each keep a copy that uses the same configuration.
 */
#pragma once

#include "game/audio/AudioEvent.h"
#include "game/features/random_symbols/RandomSymbolFeatureConfig.h"

namespace Slots::VezIzevod {

// Derives from the common base so that a machine's configuration can refer to it without knowing
// this view. The view casts it back to this type.
class AudioConfig : public BaseRandomSymbolFeatureAudioConfig {
public:
    using Sound = std::shared_ptr<AudioEvent>;

    // Authored by hand and not worked out from the sounds. While it is false, the controller plays
    // nothing, even if events are set.
    bool IsValid() const { return _isValid; }
    const Sound& DragonRoar() const { return _dragonRoar; }
    const Sound& DragonIceBreath() const { return _dragonIceBreath; }
    const Sound& DragonTailLift() const { return _dragonTailLift; }
    const Sound& DragonTailSlam() const { return _dragonTailSlam; }
    const Sound& DragonTailSlamMaxWin() const { return _dragonTailSlamMaxWin; }
    const Sound& BonusStartDragonMove() const { return _bonusStartDragonMove; }
    const Sound& BonusEndDragonFreezeScreen() const { return _bonusEndDragonFreezeScreen; }
    const Sound& WildsAppear_1() const { return _wildsAppear_1; }
    const Sound& WildsAppear_2() const { return _wildsAppear_2; }
    const Sound& WildsAppear_3() const { return _wildsAppear_3; }
    const Sound& WildsShatter() const { return _wildsShatter; }
    const Sound& IceSheetShatter() const { return _iceSheetShatter; }
    const Sound& ReelFreeze() const { return _reelFreeze; }

private:
    // Each of these may be empty, and then only that sound is left out.
    Sound _dragonRoar, _dragonIceBreath, _dragonTailLift, _dragonTailSlam, _dragonTailSlamMaxWin,
        _bonusStartDragonMove, _bonusEndDragonFreezeScreen, _wildsAppear_1, _wildsAppear_2, _wildsAppear_3,
        _wildsShatter, _iceSheetShatter, _reelFreeze;
    bool _isValid = false;

    AUTHORED(AudioConfig, _dragonRoar, _dragonIceBreath, _dragonTailLift, _dragonTailSlam,
             _dragonTailSlamMaxWin, _bonusStartDragonMove, _bonusEndDragonFreezeScreen, _wildsAppear_1,
             _wildsAppear_2, _wildsAppear_3, _wildsShatter, _iceSheetShatter, _reelFreeze, _isValid)
};

// The sounds of the dragon and its ice. Silent without a valid configuration.
class AudioController {
public:
    // A null configuration is allowed. It is also the default, so that an owner can hold a
    // controller as a member before the real one is assigned.
    explicit AudioController(std::shared_ptr<AudioConfig> audioConfig = nullptr)
        : _audioConfig(std::move(audioConfig)) {}

    void PlayDragonRoar() const { Play(&AudioConfig::DragonRoar); }
    void PlayDragonIceBreath() const { Play(&AudioConfig::DragonIceBreath); }
    void PlayDragonTailLift() const { Play(&AudioConfig::DragonTailLift); }
    void PlayDragonTailSlam() const { Play(&AudioConfig::DragonTailSlam); }
    void PlayDragonSlamMaxWin() const { Play(&AudioConfig::DragonTailSlamMaxWin); }
    void PlayWildsAppear(int argCount) const;  // grander for more wilds
    void PlayWildsShatter() const { Play(&AudioConfig::WildsShatter); }
    void PlayIntroIceSheetShatter() const { Play(&AudioConfig::IceSheetShatter); }
    void PlayReelFreeze() const { Play(&AudioConfig::ReelFreeze); }
    void PlayBonusStartDragonMovement() const { Play(&AudioConfig::BonusStartDragonMove); }
    void PlayBonusEndScreenFreeze() const { Play(&AudioConfig::BonusEndDragonFreezeScreen); }

private:
    // Takes a pointer to the getter and not the sound itself, so that the configuration is not
    // touched until it has been checked for null.
    void Play(const AudioConfig::Sound& (AudioConfig::*sound)() const) const;

    std::shared_ptr<AudioConfig> _audioConfig;
};

}  // namespace Slots::VezIzevod
