#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/reels/symbols/SymbolMapCollection.h"

namespace Slots {

class ZandrelBonusConfig : public BaseMachineConfig {
public:
    bool ShowWatermarkCounter() const { return _showWatermarkCounter; }
    std::int32_t StencilRefValue() const {
        return _stencilRefValue;
    }                                                             // of the first machine; then counted up
    float FirstSpinDelay() const { return _firstSpinDelay; }      // seconds after the first dialog
    float DefaultSpinDelay() const { return _defaultSpinDelay; }  // and after a machine has joined
    const std::vector<std::string>& VisualsToHide() const { return _visualsToHide; }  // of the parent machine
    // By machine, as far as there are any.
    const std::vector<std::shared_ptr<SymbolMapCollection>>& SymbolMaps() const { return _symbolMaps; }
    const std::shared_ptr<RetrievalIdentifier>& ZandrelSlotGameBonusRetrievalIdentifier() const {
        return _zandrelSlotGameBonusRetrievalIdentifier;
    }

private:
    bool _showWatermarkCounter = false;
    std::int32_t _stencilRefValue = 0;
    float _firstSpinDelay = 0, _defaultSpinDelay = 0;
    std::vector<std::string> _visualsToHide;
    std::vector<std::shared_ptr<SymbolMapCollection>> _symbolMaps;
    std::shared_ptr<RetrievalIdentifier> _zandrelSlotGameBonusRetrievalIdentifier;

    AUTHORED(ZandrelBonusConfig, _showWatermarkCounter, _stencilRefValue, _firstSpinDelay, _defaultSpinDelay,
             _visualsToHide, _symbolMaps, _zandrelSlotGameBonusRetrievalIdentifier)
};

// In the machine's scene: where a further machine stands, and how large. They count in the scene's order.
class ZandrelBonusMachinePositionConfig : public Engine::Component {
public:
    const std::string& machineName() const { return _machineName; }
    std::int32_t SlotGameIndex() const { return _slotGameIndex; }
    void PutHere(Engine::SceneObject& object) const;

private:
    std::string _machineName;
    std::int32_t _slotGameIndex = 0;
    AUTHORED(ZandrelBonusMachinePositionConfig, _machineName, _slotGameIndex)
};

// The machines that play together between two unlocks: the first so many of the scene.
class ZandrelBonusMachinePositionCollectionConfig : public Engine::Component {
public:
    const std::vector<Engine::Ref<ZandrelBonusMachinePositionConfig>>& MachinePositionConfigs() const {
        return _machinePositionConfigs;
    }

private:
    std::vector<Engine::Ref<ZandrelBonusMachinePositionConfig>> _machinePositionConfigs;
    AUTHORED(ZandrelBonusMachinePositionCollectionConfig, _machinePositionConfigs)
};

}  // namespace Slots
