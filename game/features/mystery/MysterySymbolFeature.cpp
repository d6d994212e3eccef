#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/features/mystery/MysterySymbolBufferGenerator.h"
#include "game/features/mystery/MysterySymbolPresentation.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/BonusController.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"

namespace Slots {

class MysterySymbolFeatureConfig : public BaseMachineConfig {};
DESCRIBED(MysterySymbolFeatureConfig, BaseMachineConfig);

// When the reels stand, every "MYSTERY" on them turns into what the result says. The wins wait for the last.
class MysterySymbolFeature : public Engine::Component, public IFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig>) override {
        _slotGame = &slotGame;
        slotGame.StateChanged.Add(this, &MysterySymbolFeature::SlotGameOnStateChanged);
        BonusController& bonuses = slotGame.BonusController();
        bonuses.StartNewBonus.Add(this, &MysterySymbolFeature::BonusControllerOnStartNewBonus);
        bonuses.BonusEnded.Add(this, &MysterySymbolFeature::BonusControllerOnBonusEnded);
        Activate();
    }

    bool IsActive() const override { return _isActive; }
    void Activate() override {
        if (!std::exchange(_isActive, true)) MysterySymbolBufferGenerator::GiveToAllReels(*_slotGame);
    }
    void Deactivate() override {}  // the strips have them as long as the machine lasts

private:
    // ---- When ----

    void SlotGameOnStateChanged(SlotGame::SlotStates slotState) {
        if (_freeSpinBonus) return;
        if (slotState == SlotGame::SlotStates::SpinningFinished) StartProcessingMysterySymbols();
        if (slotState == SlotGame::SlotStates::Spinning) FinishProcessingMysterySymbols();
    }
    void FreeSpinBonusOnStateChanged(FreeSpinStates freeSpinState) {
        if (freeSpinState == FreeSpinStates::SpinningFinished) StartProcessingMysterySymbols();
        if (freeSpinState == FreeSpinStates::Spinning) FinishProcessingMysterySymbols();
    }

    void BonusControllerOnStartNewBonus(IBonus* bonus) {
        BonusControllerOnBonusEnded(_freeSpinBonus);
        _freeSpinBonus = dynamic_cast<FreeSpinBonus*>(bonus);
        if (_freeSpinBonus)
            _freeSpinBonus->StateChanged.Add(this, &MysterySymbolFeature::FreeSpinBonusOnStateChanged);
    }
    void BonusControllerOnBonusEnded(IBonus* bonus) {
        if (!_freeSpinBonus || bonus != _freeSpinBonus.Get()) return;
        _freeSpinBonus->StateChanged.RemoveListenersOf(this);
        _freeSpinBonus = nullptr;
    }

    IPausable& GameMode() const {
        if (_freeSpinBonus) return *_freeSpinBonus;
        return *_slotGame;
    }

    // ---- The reveals ----

    void StartProcessingMysterySymbols() {
        if (!_mysterySymbols.empty()) return;  // the state is announced again
        for (Symbol* symbol :
             _slotGame->ReelManager()->GetVisibleSymbols(MysterySymbolBufferGenerator::kMystery))
            if (auto* mystery = symbol->Get<MysterySymbolPresentation>())
                _mysterySymbols.emplace_back(mystery);
        if (_mysterySymbols.empty()) return;

        GameMode().Pause();
        for (const auto& mystery : _mysterySymbols) {
            mystery->MysteryRevealingSymbolComplete.Add(
                this, &MysterySymbolFeature::SymbolOnRevealingSymbolComplete);
            mystery->Reveal();
        }
        AudioManager::Instance()->TriggerThemedOneShot("bonus_scatter", _slotGame->MachineName(),
                                                       "06_mystery_transform");
    }

    void SymbolOnRevealingSymbolComplete(MysterySymbolPresentation* symbolPresentation) {
        if (!std::erase_if(_mysterySymbols, [=](const auto& own) { return own.Get() == symbolPresentation; }))
            return;
        symbolPresentation->MysteryRevealingSymbolComplete.RemoveListenersOf(this);
        symbolPresentation->ReplaceSymbol();
        if (_mysterySymbols.empty()) GameMode().Resume();
    }

    void FinishProcessingMysterySymbols() {
        for (const auto& mystery : std::exchange(_mysterySymbols, {}))
            if (mystery) mystery->MysteryRevealingSymbolComplete.RemoveListenersOf(this);
    }

    bool _isActive = false;
    Engine::Ref<SlotGame> _slotGame;
    Engine::Ref<FreeSpinBonus> _freeSpinBonus;
    std::vector<Engine::Ref<MysterySymbolPresentation>> _mysterySymbols;  // that are being revealed
};
DESCRIBED(MysterySymbolFeature, Engine::Component);

static const FeatureMappingAttribute<MysterySymbolFeatureConfig, MysterySymbolFeature> mysteryMapping;

}  // namespace Slots
