/*
 * Opens the wilds of a pearl result, lets a pearl fly from each to the panel, and multiplies their
 * values there. A paid spin comes in through Execute and a free spin through the state Evaluating,
 * and both run SeqFeature under a hold of the free spins. Each wild has its own SeqProcessWild,
 * which is paced by the delays of the config and starts the flight as a separate routine. One
 * panel, copied in Initialize, serves all spins, and its flying pearls are reused.
 */
#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "game/audio/AudioManager.h"
#include "game/features/pearls/PearlParts.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/machine_view/BottomBarController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolPool.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"
#include "game/slot/post_spin/IPostSpinProcess.h"
#include "game/spin_service/model/PearlBonus.h"
#include "game/spin_service/model/Positions.h"

namespace Slots {

// Wilds open, and their pearls fly to a panel, which shows the product of their multipliers. After a paid
// spin this is a step before the wins. In free spins the wild that has landed opens first, and then the rest
// of its reel turns wild.
class PearlFeature : public Engine::Component, public IFeature, public IPostSpinProcess {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig> config) override {
        _slotGame = &slotGame;
        _config = std::static_pointer_cast<PearlFeatureConfig>(config);
        _panel = &Engine::Content::Copy(*_config->PearlFeatureControllerPrefab, &slotGame.Host());
        // The row of a wild is the index of its flying pearl, so the first reel must be at least
        // as high as the others.
        _panel->Initialize(slotGame.ReelManager()->GetReel(0)->SymbolHeight());
        slotGame.StateAssigned.Add(this, [this](SlotGame::SlotStates state) {
            if (state == SlotGame::SlotStates::Spinning || state == SlotGame::SlotStates::PreBonus)
                _panel->Hide();
        });
        _freeSpins.Follow(slotGame);
        _freeSpins.StateAssigned.Add(this, &PearlFeature::FreeSpinStateAssigned);
        // Active from the start. The flag is only reported by IsActive, while the pearls in the
        // result decide whether anything is shown.
        Activate();
    }

    bool IsActive() const override { return _isActive; }
    void Activate() override { _isActive = true; }
    void Deactivate() override { _isActive = false; }

    bool ShouldExecute() const override { return PearlsOf(_slotGame->CurrentSpinResult()) != nullptr; }
    void Execute() override {
        StartRoutine(_freeSpins.HoldFor(SeqFeature(PearlsOf(_slotGame->CurrentSpinResult()), false)));
    }

private:
    using Pearls = std::shared_ptr<SpinModel::PearlBonusResult>;
    static Pearls PearlsOf(const std::shared_ptr<SpinModel::SpinResult>& spin) {
        return spin ? spin->PearlBonusResult : nullptr;
    }

    // Starts before the celebration of a big win, because the pearls are part of that win, and before the
    // player can skip ahead.
    void FreeSpinStateAssigned(FreeSpinStates state) {
        if (state == FreeSpinStates::Spinning || state == FreeSpinStates::PreOutro) _panel->Hide();
        if (state != FreeSpinStates::Evaluating) return;
        if (const Pearls pearls = PearlsOf(_freeSpins->CurrentSpin()))
            StartRoutine(_freeSpins.HoldFor(SeqFeature(pearls, true)));
    }

    // ---- The presentation ----

    Engine::Routine SeqFeature(Pearls pearls, bool isFreeSpins) {
        // The result is passed by value, so the routine keeps it alive while it waits, even if the
        // next result replaces it elsewhere.
        const auto bar = BottomBarController::Instance();
        if (isFreeSpins) bar->SetSpinButtonEnabled(false);  // after a paid spin the steps disable the button
        _panel->Show();

        // This wild is already on the reel, so it may not be turned. Waiting for it here lets it
        // finish before the rest of the reel turns wild.
        if (const auto& covered = pearls->CoveredMultipliedSymbolPosition; covered && isFreeSpins)
            co_await SeqProcessWild(WildAt(covered->X, covered->Y, false), covered->Y.value_or(0),
                                    pearls->CoveredSymbolMultiplier.value_or(1));
        // The other wilds are started without waiting, so they open together. Waiting for the
        // handles one by one then lasts as long as the slowest wild, and only after that does the
        // final delay begin. A pearl without a value counts as 1 and leaves the product as it is.
        std::vector<Engine::RoutineHandle> opening;
        if (pearls->ReelWindowMultipliers)
            for (const auto& pearl : *pearls->ReelWindowMultipliers)
                if (const auto& cell = pearl->Position)
                    opening.push_back(
                        StartRoutine(SeqProcessWild(WildAt(cell->X, cell->Y, isFreeSpins),
                                                    cell->Y.value_or(0), pearl->Value.value_or(1))));
        for (const auto& wild : opening) co_await wild;
        co_await Engine::Seconds(_config->FinalDelay);

        if (isFreeSpins) bar->SetSpinButtonEnabled(true);
        ExecutionCompleted(this);
    }

    // Returns null for a cell outside of the reels.
    Symbol* WildAt(SpinModel::Int32 x, SpinModel::Int32 y, bool mayTurn) const {
        // A missing coordinate counts as 0. A negative row becomes a very large number in the
        // cast, so the test against the height rejects it as well.
        IReel* reel = _slotGame->ReelManager()->GetReelByIndex(std::uint32_t(x.value_or(0)));
        const auto row = std::uint32_t(y.value_or(0));
        if (!reel || row >= reel->SymbolHeight()) return nullptr;
        // A cell that already shows a wild keeps its symbol, and only the others are replaced.
        if (mayTurn && reel->VisibleSymbols()[row]->ReelStripName() != "WILD") {
            Symbol* wild = _slotGame->SymbolPool().GetSymbol("WILD");
            reel->ReplaceSymbol(std::int32_t(reel->SymbolBuffer() + row), wild);
            wild->InvokeBouncing();  // ends the blur in which it may have left the reels
        }
        // Read again from the reel, because the symbol in this row may just have been replaced.
        return reel->VisibleSymbols()[row];
    }

    Engine::Routine SeqProcessWild(Engine::Ref<Symbol> symbol, std::int32_t rowIdx, std::int32_t multiplier) {
        auto* presentation = symbol ? symbol->Get<PearlPaylineSymbolPresentation>() : nullptr;
        // Only this wild is left out, together with its multiplier; the others go on.
        if (!presentation) co_return Engine::LogError("A pearl lies where the reels show no wild");
        presentation->PlayAwardedMultiplier(multiplier);
        PlaySound("feature_change");
        co_await Engine::Seconds(_config->ParticleFlightDelay);
        // The flight is not waited for, so the panel changes after MultiplierAddDelay however long
        // the pearl takes. With a delay of 0.5 and a flight of 0.8 seconds the number would change
        // 0.3 seconds before the pearl arrives, so the two times have to be matched in content.
        StartRoutine(SeqProcessParticles(symbol, rowIdx));
        PlaySound("feature_fly");
        co_await Engine::Seconds(_config->MultiplierAddDelay);
        _panel->AddMultiplier(multiplier);
        PlaySound("feature_end");
    }

    Engine::Routine SeqProcessParticles(Engine::Ref<Symbol> symbol, std::int32_t rowIdx) {
        const auto pearl = _panel->ParticleObjects.at(std::size_t(rowIdx));
        pearl->SetWorldPosition(symbol->Host().WorldPosition());
        pearl->SetActive(true);
        // Both ends are read anew at each step, so the pearl stays on course if the wild or the
        // panel moves. A part of 0 is at the wild, 0.25 a quarter of the way, and 1 at the target.
        // The captures by reference stay valid because the routine waits for the tween.
        co_await Engine::Tween(_config->ParticleFlightTime, _config->ParticleFlightCurve, [&](float part) {
            const Engine::Vector from = symbol->Host().WorldPosition();
            pearl->SetWorldPosition(from + (_panel->ParticleTargetPosition->WorldPosition() - from) * part);
        });
        pearl->SetActive(false);
    }

    void PlaySound(const char* prefix) const {
        AudioManager::Instance()->TriggerThemedOneShot(prefix, _slotGame->MachineName(), "");
    }

    bool _isActive = false;
    Engine::Ref<SlotGame> _slotGame;
    std::shared_ptr<PearlFeatureConfig> _config;
    Engine::Ref<PearlFeatureController> _panel;
    FreeSpinsInPlay _freeSpins;
};
DESCRIBED(PearlFeature, Engine::Component);

static const FeatureMappingAttribute<PearlFeatureConfig, PearlFeature> pearlMapping;

}  // namespace Slots
