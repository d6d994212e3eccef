#pragma once

#include <memory>
#include <optional>

#include "engine/scene/Component.h"
#include "game/features/large_symbols/LargeSymbolSwap.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/slot/IFeature.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Slots {

class IReel;
class LargeSymbolSubstitutionBufferGenerator;
class Symbol;

// For the length of the free spins, makes one reel of several: the middle one shows symbols that are as wide
// as all of them, and the others spin unseen. Whoever has won the free spins gives it its message and
// activates it.
class LargeSymbolSwapFeature : public Engine::Component, public IFeature, public IPostSpinProcess {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;

    std::optional<LargeSymbolSwapMessage> Message;
    void Activate() override;
    void Deactivate() override;  // by itself, at the end of the free spins
    bool IsActive() const override { return !_middleReels.empty(); }

    bool ShouldExecute() const override { return IsActive(); }
    void Execute() override;  // its large symbols learn their rows
    bool ReportsCompletion() const override { return false; }

    void OnLateFrame() override;

private:
    void SetUpMiddleReel(IReel& reel, int width);
    void CreateLargeSymbol(Symbol& anchor);
    void OnSymbolOffscreen(Symbol* anchor);
    void ActivateLargeSymbolAwarding();
    void HandleReelsStarted();
    void ToggleLockedReels(bool locked);

    struct Cover {
        Engine::Ref<Symbol> anchor, large;
    };

    Engine::Ref<SlotGame> _slotGame;
    std::shared_ptr<LargeSymbolSwapFeatureConfig> _config;
    FreeSpinsInPlay _freeSpins;
    std::vector<std::shared_ptr<LargeSymbolSubstitutionBufferGenerator>>
        _middleReels;                              // each by its generator
    std::vector<Engine::Ref<IReel>> _hiddenReels;  // the middle ones too
    std::vector<Cover> _largeSymbols;              // over what stood on the reels when it began
};

}  // namespace Slots
