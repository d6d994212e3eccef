#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/reels/symbols/SymbolPool.h"
#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"

namespace Slots {

// The settings of the side reels. They are seen through masks that belong to the machine's own reel window.
class DaziviZizedFeatureConfig : public BaseMachineConfig {
public:
    std::shared_ptr<ReelConfig> SideReelConfig;
    std::shared_ptr<ReelWindowConfig> SideReelWindowConfig;
    std::shared_ptr<Slots::SymbolDisplayOrder> SymbolDisplayOrder;

    AUTHORED(DaziviZizedFeatureConfig, SideReelConfig, SideReelWindowConfig, SymbolDisplayOrder)
};

// Two small reels spin beside the main ones, and stop first. One shows a symbol, the other one a multiplier
// for its lines, or a wild into which this symbol then turns. Paid spins and free spins wait for both.
class DaziviZizedFeature : public Engine::Component, public IFeature, public IReelManagerOwner {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    bool IsActive() const override { return _isActive; }
    void Activate() override { _isActive = true; }
    void Deactivate() override { _isActive = false; }

    // The last result of the side reels: empty, false and 0 if there was none.
    std::string SideResultSymbol;
    bool SideResultIsWild = false;
    std::int32_t SideResultMultiplier = 0;

    // ---- As the owner of the side reels ----
    const std::shared_ptr<Slots::ReelConfig>& ReelConfig() const override { return _config->SideReelConfig; }
    void SetReelConfig(std::shared_ptr<Slots::ReelConfig> config) override {
        _config->SideReelConfig = std::move(config);
    }
    const std::shared_ptr<Slots::ReelWindowConfig>& ReelWindowConfig() const override {
        return _config->SideReelWindowConfig;
    }
    const std::shared_ptr<Slots::SymbolDisplayOrder>& SymbolDisplayOrder() const override {
        return _config->SymbolDisplayOrder;
    }
    SlotGame& Machine() override { return *_slotGame; }
    Slots::SymbolPool& SymbolPool() const override { return _symbolPool; }
    const Engine::Ref<IReelManager>& ReelManager() const override { return _reelManager; }

private:
    void InitSideReels(const SpinModel::MathModel& mathModel);

    // ---- The side reels ----
    void SpinSideReels();
    Engine::Routine SeqSideReelStop();
    std::int32_t PickStop(int reel, const std::string& name) const;
    void StopWithoutResult();
    void ReelManagerOnReelsStopped() const;
    void PlaySound(const char* prefix) const;

    // ---- The main reels ----
    Engine::Routine SeqReplaceSymbols();
    void OnSymbolAnimationComplete(Symbol*) { ++_completedSymbolCount; }

    bool _isActive = false;
    Engine::Ref<SlotGame> _slotGame;
    std::shared_ptr<DaziviZizedFeatureConfig> _config;
    FreeSpinsInPlay _freeSpins;
    mutable Slots::SymbolPool _symbolPool{*this};
    Engine::Ref<IReelManager> _reelManager;

    // For both strips: the stops at which each symbol is shown.
    std::map<std::string, std::vector<std::int32_t>> _stopMaps[2];
    bool _awaitsResult = false;
    std::size_t _completedSymbolCount = 0;
};

}  // namespace Slots
