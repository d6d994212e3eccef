#pragma once

#include <memory>
#include <set>

#include "game/features/watermarks/tiers/VuzezezoDaVavFeatureConfig.h"
#include "game/features/watermarks/tiers/VuzezezoDaVavWatermarks.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/reels/symbols/SymbolMapCollection.h"
#include "game/slot/IFeature.h"

namespace Slots {

// In plain free spins watermarks land on the symbols, and fly to a tracker. Each tier of the tracker turns
// one kind of symbol into another, both on the reels and for the rest of the free spins. All numbers come
// from the backend; only the cells of the watermarks are chosen here.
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
    Engine::Ref<VuzezezoDaVavWatermarkTracker> _watermarkTracker;  // may be null

    std::set<std::string> _hasSymbolTransformed;   // symbols that were animated in these free spins
    std::vector<std::vector<SymbolMap>> _ownMaps;  // the symbol maps of each reel before the free spins
};

}  // namespace Slots
