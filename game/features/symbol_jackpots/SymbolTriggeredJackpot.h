#pragma once

#include "game/features/symbol_jackpots/SymbolTriggeredJackpotView.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/slot/IFeature.h"

namespace Slots {

class SymbolTriggeredJackpotConfig : public BaseMachineConfig {};

// Jackpots that the symbol in one certain cell wins during free spins. The free spins wait while a jackpot is
// shown. This feature only shows jackpots, because the total of a free spin already includes them.
class SymbolTriggeredJackpot : public Engine::Component, public IFeature {
public:
    bool IsActive() const override { return _isActive; }
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    void Activate() override;
    void Deactivate() override;

    SymbolTriggeredJackpotView& View() const { return *_view; }
    std::shared_ptr<SpinModel::ZaviruProgressiveResult> Result;  // of the current spin, until it was shown

private:
    void ConfigureFreeSpins(FreeSpinBonus& bonus) const;

    FreeSpinsInPlay _freeSpins;
    std::shared_ptr<SpinModel::ZaviruProgressiveEvaluation> _evaluation;
    Engine::Ref<SymbolTriggeredJackpotView> _view;
    bool _isActive = false;
};

}  // namespace Slots
