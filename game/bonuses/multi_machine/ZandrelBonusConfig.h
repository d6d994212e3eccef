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
    // The value of the first machine; each further machine has the next one.
    std::int32_t StencilRefValue() const { return _stencilRefValue; }
    float FirstSpinDelay() const { return _firstSpinDelay; }      // seconds after the first dialog
    float DefaultSpinDelay() const { return _defaultSpinDelay; }  // seconds after a machine has joined
    const std::vector<std::string>& VisualsToHide() const { return _visualsToHide; }  // of the parent machine
    // One for each machine; there may be fewer.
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

// The place and size of a further machine, in the machine's scene. They are numbered in the order of the
// scene.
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

// The machines that play together between two unlocks. These are always the first ones of the scene.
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
