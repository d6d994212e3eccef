#pragma once

#include <string>

#include "game/features/locking_symbols/VovaZuvaAudio.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

// Which symbol stays where it lands in free spins. Its locked copy is the symbol "NAME_Bonus".
class LockingSymbolFeatureConfig : public BaseMachineConfig {
public:
    const std::string& LockingSymbolName() const { return _lockingSymbolName; }
    const std::shared_ptr<VovaZuva::AudioConfig>& AudioConfig() const { return _audioConfig; }
    // The new copies play their "Revealing_Symbol" once all have landed and the reels stand.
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
