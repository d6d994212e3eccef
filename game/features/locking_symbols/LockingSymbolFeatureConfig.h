#pragma once

#include <string>

#include "game/features/locking_symbols/VovaZuvaAudio.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

// Names the symbol that locks where it lands in free spins. The locked copy is the symbol "NAME_Bonus".
class LockingSymbolFeatureConfig : public BaseMachineConfig {
public:
    const std::string& LockingSymbolName() const { return _lockingSymbolName; }
    const std::shared_ptr<VovaZuva::AudioConfig>& AudioConfig() const { return _audioConfig; }
    // If true, new copies play "Revealing_Symbol" after all of them have landed and the reels have stopped.
    bool TriggerLockingSymbolRevealOnReelsStop() const { return _triggerLockingSymbolRevealOnReelsStop; }
    bool OverrideReelWindowReplacements() const { return _overrideReelWindowReplacements; }

private:
    std::string _lockingSymbolName;
    std::shared_ptr<VovaZuva::AudioConfig> _audioConfig;
    bool _triggerLockingSymbolRevealOnReelsStop = false, _overrideReelWindowReplacements = false;

    AUTHORED(LockingSymbolFeatureConfig, _lockingSymbolName, _audioConfig,
             _triggerLockingSymbolRevealOnReelsStop, _overrideReelWindowReplacements)
};

}  // namespace Slots
