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

// Turns several reels into one while free spins are played: the middle reel shows symbols as wide as all of
// them, and the others spin invisibly. Whoever starts the free spins sets the message and activates the
// feature.
class LargeSymbolSwapFeature : public Engine::Component, public IFeature, public IPostSpinProcess {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;

    std::optional<LargeSymbolSwapMessage> Message;
    void Activate() override;
    void Deactivate() override;  // called automatically at the end of the free spins
    bool IsActive() const override { return !_middleReels.empty(); }

    bool ShouldExecute() const override { return IsActive(); }
    void Execute() override;  // updates the rows of the large symbols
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
        _middleReels;                              // represented by their generators
    std::vector<Engine::Ref<IReel>> _hiddenReels;  // including the middle reels
    std::vector<Cover> _largeSymbols;  // over the symbols that were on the reels at the activation
};

}  // namespace Slots
