#pragma once

#include <cstdint>
#include <string>

#include "game/effects/cameras/Shake.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

// The base of the sound configurations. Each view has one of its own.
class BaseRandomSymbolFeatureAudioConfig : public Engine::Asset {};

// How a machine shows the cells that the spin service has replaced by one symbol.
class RandomSymbolFeatureConfig : public BaseMachineConfig {
public:
    const std::shared_ptr<ShakeConfig>& CameraShakeConfig() const { return _cameraShakeConfig; }
    const std::string& ReplacingSymbolName() const { return _replacingSymbolName; }
    const std::shared_ptr<BaseRandomSymbolFeatureAudioConfig>& AudioConfig() const { return _audioConfig; }
    // From this number of cells on, a winning spin gets the largest presentation.
    std::uint32_t MaxIdenticalSymbolCount() const { return _maxIdenticalSymbolCount; }
    float TimeToWaitShowingNoWin() const { return _timeToWaitShowingNoWin; }  // seconds; only in free spins
    const std::shared_ptr<RetrievalIdentifier>& ViewRetrievalIdentifier() const {
        return _viewRetrievalIdentifier;
    }

private:
    std::shared_ptr<ShakeConfig> _cameraShakeConfig;
    std::string _replacingSymbolName;
    std::shared_ptr<BaseRandomSymbolFeatureAudioConfig> _audioConfig;
    std::uint32_t _maxIdenticalSymbolCount = 0;
    float _timeToWaitShowingNoWin = 1;
    std::shared_ptr<RetrievalIdentifier> _viewRetrievalIdentifier;

    AUTHORED(RandomSymbolFeatureConfig, _cameraShakeConfig, _replacingSymbolName, _audioConfig,
             _maxIdenticalSymbolCount, _timeToWaitShowingNoWin, _viewRetrievalIdentifier)
};

}  // namespace Slots
