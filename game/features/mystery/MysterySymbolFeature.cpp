/*
 * Runs the reveal of mystery symbols after the reels have stopped. One handler follows both the
 * slot game and the free spins: SpinningFinished starts the reveals, and Spinning drops those that
 * are left. The free spins are held before the first reveal and released when the last one has
 * completed, and _mysterySymbols tells how many are still open. The buffer generators handed out
 * on activation supply the name that each mystery reveals.
 */
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/features/mystery/MysterySymbolBufferGenerator.h"
#include "game/features/mystery/MysterySymbolPresentation.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"

namespace Slots {

class MysterySymbolFeatureConfig : public BaseMachineConfig {};
DESCRIBED(MysterySymbolFeatureConfig, BaseMachineConfig);

// Turns every visible "MYSTERY" into the symbol that the result names, as soon as the reels have stopped.
// Wins are shown after the last one was revealed.
class MysterySymbolFeature : public Engine::Component, public IFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig>) override {
        _slotGame = &slotGame;
        _freeSpins.Follow(slotGame);
        // The slot game and the free spins can announce states of different types, so the handler
        // is generic and takes the enumerators from the type of its argument.
        const auto takePart = [this](auto state) {
            if (state == decltype(state)::SpinningFinished) StartProcessingMysterySymbols();
            if (state == decltype(state)::Spinning) FinishProcessingMysterySymbols();
        };
        slotGame.StateChanged.Add(this, takePart);
        _freeSpins.StateEntered.Add(this, takePart);
        // Comes after _slotGame is set, since Activate needs it to reach the reels.
        Activate();
    }

    bool IsActive() const override { return _isActive; }
    void Activate() override {
        // The exchange makes sure that the generators are handed out only once, however often the
        // feature is activated.
        if (!std::exchange(_isActive, true)) MysterySymbolBufferGenerator::GiveToAllReels(*_slotGame);
    }
    void Deactivate() override {}  // the reels keep their buffer generators until the machine is left

private:
    void StartProcessingMysterySymbols() {
        if (!_mysterySymbols.empty()) return;  // called again when the state is announced again
        for (Symbol* symbol :
             _slotGame->ReelManager()->GetVisibleSymbols(MysterySymbolBufferGenerator::kMystery))
            if (auto* mystery = symbol->Get<MysterySymbolPresentation>())
                _mysterySymbols.emplace_back(mystery);
        // Without a mystery in view the free spins are not held, so no release is needed either.
        if (_mysterySymbols.empty()) return;

        _freeSpins.Hold();
        for (const auto& mystery : _mysterySymbols) {
            mystery->MysteryRevealingSymbolComplete.Add(
                this, &MysterySymbolFeature::SymbolOnRevealingSymbolComplete);
            mystery->Reveal();
        }
        AudioManager::Instance()->TriggerThemedOneShot("bonus_scatter", _slotGame->MachineName(),
                                                       "06_mystery_transform");
    }

    void SymbolOnRevealingSymbolComplete(MysterySymbolPresentation* symbolPresentation) {
        // A report from a symbol that is no longer in the list is ignored, so it can neither
        // replace anything nor release the free spins.
        if (!std::erase_if(_mysterySymbols, [=](const auto& own) { return own.Get() == symbolPresentation; }))
            return;
        // The listener is removed so that a presentation that is revealed again later reports here
        // only once.
        symbolPresentation->MysteryRevealingSymbolComplete.RemoveListenersOf(this);
        symbolPresentation->ReplaceSymbol();
        // With three mysteries the first two reports leave entries in the list, and the third one
        // releases the free spins.
        if (_mysterySymbols.empty()) _freeSpins.Release();
    }

    void FinishProcessingMysterySymbols() {
        // A reveal that ends after this has no listener here any more, so it does not replace a
        // symbol during the next spin.
        for (const auto& mystery : std::exchange(_mysterySymbols, {}))
            if (mystery) mystery->MysteryRevealingSymbolComplete.RemoveListenersOf(this);
    }

    bool _isActive = false;
    Engine::Ref<SlotGame> _slotGame;
    FreeSpinsInPlay _freeSpins;
    std::vector<Engine::Ref<MysterySymbolPresentation>> _mysterySymbols;  // still being revealed
};
DESCRIBED(MysterySymbolFeature, Engine::Component);

static const FeatureMappingAttribute<MysterySymbolFeatureConfig, MysterySymbolFeature> mysteryMapping;

}  // namespace Slots
