#pragma once

#include <memory>
#include <set>

#include "game/features/watermarks/tiers/VuzezezoDaVavFeatureConfig.h"
#include "game/features/watermarks/tiers/VuzezezoDaVavWatermarks.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/reels/symbols/SymbolMapCollection.h"
#include "game/slot/IFeature.h"

namespace Slots {

// In plain free spins watermarks land on the symbols, and fly to a tracker. At each of its tiers one kind of
// symbol turns into another, there and then, and comes as that one for the rest of the bonus. All numbers are
// the backend's; only the cells of the marks are chosen here.
class VuzezezoDaVavFeature : public Engine::Component, public IFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    bool IsActive() const override { return _isActive; }
    void Activate() override { _isActive = true; }
    void Deactivate() override { _isActive = false; }

    VuzezezoDaVavWatermarkPool* WatermarkPool() const { return _watermarkPool.get(); }

private:
    void FreeSpinsStarted();
    void FreeSpinStateAssigned(FreeSpinStates state);

    SpinModel::VuzezezoDaVavResult MarksOfSpin() const;
    Engine::Routine PlayWatermarks(int argWatermarkCount);
    void ConvertSymbols();
    void SetupSymbolOverrides(const std::vector<SymbolMap>& turned);

    bool _isActive = false;
    Engine::Ref<SlotGame> _slotGame;
    FreeSpinsInPlay _freeSpins;
    std::shared_ptr<VuzezezoDaVavFeatureConfig> _config;
    std::unique_ptr<VuzezezoDaVavWatermarkPool> _watermarkPool;
    std::unique_ptr<ZandrelCollectionLinePool> _collectionLinePool;
    std::unique_ptr<FrozenHoardWatermarkController> _watermarkController;
    Engine::Ref<VuzezezoDaVavWatermarkTracker> _watermarkTracker;  // or none

    std::set<std::string> _hasSymbolTransformed;   // in this bonus
    std::vector<std::vector<SymbolMap>> _ownMaps;  // of each reel, as the bonus has found them
};

}  // namespace Slots
