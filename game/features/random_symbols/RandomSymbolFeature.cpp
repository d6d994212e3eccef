/*
 * Decides when the view announces, shows and removes the replaced symbols, and holds the game
 * while it does so. Execute after a paid spin and SpinningFinished in free spins both lead to
 * Present, which hands the result to the view. The symbols go away when the next paid spin begins,
 * or in free spins once the wins have been evaluated. Each hold is released by a callback that the
 * view receives, so a view that did not call it would leave the bonus held.
 */
#include "engine/object/Described.h"
#include "game/features/random_symbols/BaseRandomSymbolFeatureView.h"
#include "game/features/random_symbols/RandomSymbolFeatureConfig.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/machine_view/BottomBarController.h"
#include "game/reels/IReelBufferGenerator.h"
#include "game/reels/IReelManager.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Slots {

DESCRIBED(BaseRandomSymbolFeatureAudioConfig, Engine::Asset);
DESCRIBED(RandomSymbolFeatureConfig, BaseMachineConfig);
DESCRIBED(BaseRandomSymbolFeatureView, Engine::Component);

// The spin service replaces some cells by one certain symbol. The reels land with the symbols of their
// strips, and then the view covers the replaced cells until the next spin. After a paid spin this is a step
// before the wins. In free spins the bonus is held for it.
class RandomSymbolFeature : public Engine::Component, public IFeature, public IPostSpinProcess {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig> config) override {
        _slotGame = &slotGame;
        _config = std::static_pointer_cast<RandomSymbolFeatureConfig>(config);
        // The view belongs to the scene of the machine and is found by its identifier. The feature
        // cannot work without it, so setup stops if there is none.
        if (const auto& identifier = _config->ViewRetrievalIdentifier())
            _view = identifier->RetrieveObject<BaseRandomSymbolFeatureView>();
        if (!_view) throw std::runtime_error("its scene has no view for its random symbols");
        _view->Initialize(slotGame, _config);

        IReelManager& reels = *slotGame.ReelManager();
        // The generators must not put in the new symbols themselves, or the reels would show them
        // before the view does.
        for (const auto& reel : reels.Children())
            reel->BufferGenerator()->SetSymbolReplacementsWillReplace(false);
        using Self = RandomSymbolFeature;
        _freeSpins.Follow(slotGame);
        _freeSpins.Started.Add(
            this, [this] { _freeSpins->AssignBeginDialogCloseCallback(_view->OnBeginDialogClosed()); });
        _freeSpins.StateAssigned.Add(this, [this](FreeSpinStates state) {
            if (state == FreeSpinStates::SpinningFinished) OnReelsStopped();
        });
        _freeSpins.StateEntered.Add(this, &Self::FreeSpinStateEntered);
        _freeSpins.Ended.Add(this, [this] {
            _view->Reset();
            Deactivate();
        });
        slotGame.StateAssigned.Add(this, &Self::SlotGameOnStateAssigned);
        reels.ReelsAllowedToStop.Add(this, &Self::ReelManagerOnReelsAllowedToStop);
        reels.ReelsStarted.Add(this, &Self::ReelManagerOnReelsStarted);
    }

    bool IsActive() const override { return _isActive; }
    void Activate() override { _isActive = true; }
    void Deactivate() override {
        _isActive = false;
        // Lets the bonus go on if the feature is switched off while it still holds it.
        _freeSpins.Release();
    }
    void TryActivate() {
        if (ReplacementCount(_slotGame->CurrentSpinResult()) > 0) Activate();
    }

    // In free spins OnReelsStopped starts the presentation, so this step stands aside or the
    // symbols would be presented twice.
    bool ShouldExecute() const override { return !_freeSpins && HasReplacements(); }
    void Execute() override {
        TryActivate();
        Present();
    }

private:
    using Spin = std::shared_ptr<SpinModel::SpinResult>;

    // Adds up the replaced cells of all results and reels, where missing entries count as none:
    // reels with 2, none and 3 cells give 5.
    static std::size_t ReplacementCount(const Spin& spin) {
        std::size_t count = 0;
        if (!spin || !spin->ReelWindowReplacementResults) return count;
        for (const auto& result : *spin->ReelWindowReplacementResults)
            if (result && result->Replacements)
                for (const auto& reel : *result->Replacements) count += reel ? reel->size() : 0;
        return count;
    }
    bool HasReplacements() const { return ReplacementCount(_freeSpins.SpinInPlay()) > 0; }

    void HoldAndStopWins() {
        _freeSpins.Hold();
        _slotGame->PaylineManager()->StopPaylineCycle();
    }
    std::function<void()> Releasing() {
        return Tied(this, [this] { _freeSpins.Release(); });
    }

    // ---- While the reels spin ----

    // The result may come before the reels start, if they wait until the last wilds are removed.
    void ReelManagerOnReelsAllowedToStop() {
        if (!HasReplacements()) return;
        if (_slotGame->ReelManager()->Spinning())
            _view->TriggerReelSpinPresentation();
        else
            _triggerRoar = true;
    }
    void ReelManagerOnReelsStarted() {
        // Drops the cells of the previous spin, so the view does not keep them while the reels
        // turn.
        _view->Result.reset();
        // The flag stays set here and is cleared when the reels have stopped.
        if (_triggerRoar) _view->TriggerReelSpinPresentation();
    }

    // ---- After the reels have stopped ----

    void Present() {
        const Spin spin = _freeSpins.SpinInPlay();
        _triggerRoar = false;
        _view->Result = spin->ReelWindowReplacementResults;
        _freeSpins.Hold();
        BottomBarController::Instance()->SetSpinButtonEnabled(false);
        // The special presentation needs both enough cells and a win. With a limit of 15, a spin
        // of 15 cells that pays 0 gets the normal one, and a missing payout counts as 0.
        const bool isMax = ReplacementCount(spin) >= _config->MaxIdenticalSymbolCount() &&
                           spin->TotalPayout.value_or(0) >= 1;
        const auto done = Tied(this, [this] { OnPresentationDone(); });
        StartRoutine(isMax ? _view->StartMaxRandomPresentation(done) : _view->StartPresentation(done));
    }

    // After a paid spin the button is enabled by the step that waits for the payout.
    void OnPresentationDone() {
        if (const auto bar = BottomBarController::Instance(); bar && _freeSpins)
            bar->SetSpinButtonEnabled(true);
        _freeSpins.Release();
        ExecutionCompleted(this);
    }

    // At this moment the current result is still that of the previous spin.
    void SlotGameOnStateAssigned(SlotGame::SlotStates state) {
        // The old symbols still cover the reels, so a paid spin after such a result is put off.
        // The view removes them first, and its callback then releases the hold and enters the
        // spinning state.
        if (state != SlotGame::SlotStates::Spinning || !HasReplacements()) return;
        HoldAndStopWins();
        StartRoutine(_view->RemoveWinningTemporarySymbols(Tied(this, [this] {
            _freeSpins.Release();
            _slotGame->EnterSpinning();
        })));
    }

    // ---- Free spins ----

    void OnReelsStopped() {
        // Cleared for spins without replacements too, as Present does not run for them.
        _triggerRoar = false;
        if (HasReplacements()) Present();
    }

    void FreeSpinStateEntered(FreeSpinStates state) {
        switch (state) {
            case FreeSpinStates::PreIntro: return StartIntroSequence();
            // The flag covers one spin: it is cleared when the spin starts and set if that spin
            // wins more spins. After a retrigger the wilds are not removed at the end of the
            // evaluation.
            case FreeSpinStates::Spinning: _didFreeSpinRetrigger = false; return;
            case FreeSpinStates::Retriggering: _didFreeSpinRetrigger = true; return;
            case FreeSpinStates::EvaluatingFinished:
                if (!_didFreeSpinRetrigger && HasReplacements()) RemoveWilds();
                return;
            case FreeSpinStates::PreOutro:
                // The outro is played only when no spins remain.
                if (_freeSpins->RemainingSpins() == 0) StartOutroSequence();
                return;
            default: return;
        }
    }

    void StartIntroSequence() {
        _freeSpins.Hold();
        StartRoutine(_view->StartIntroPresentation(Tied(this, [this] {
            // The symbols are reset while the bonus is still held, so this is done before it
            // continues.
            _freeSpins->ResetAnimatedSymbols();
            _freeSpins.Release();
        })));
    }

    // If the spin wins nothing, the wilds stay for a while. Otherwise the player would hardly see them.
    void RemoveWilds() {
        // Only a payout of exactly 0 gets the long wait. A payout that is missing does not equal
        // 0, so it gets 0.1 seconds like a win.
        const float seconds =
            _freeSpins.SpinInPlay()->TotalPayout == 0 ? _config->TimeToWaitShowingNoWin() : 0.1f;
        // The hold is taken before the wait and released only after the removal, so the next free
        // spin cannot begin in between.
        HoldAndStopWins();
        StartRoutine(WaitForTime(
            seconds, [this] { StartRoutine(_view->RemoveWinningTemporarySymbols(Releasing())); }));
    }
    static Engine::Routine WaitForTime(float argTime, std::function<void()> argCallback) {
        // The callback is a parameter by value, so the routine has its own copy when the wait is
        // over.
        co_await Engine::Seconds(argTime);
        argCallback();
    }

    void StartOutroSequence() {
        HoldAndStopWins();
        StartRoutine(_view->StartOutroPresentation(Releasing()));
    }

    std::shared_ptr<RandomSymbolFeatureConfig> _config;
    Engine::Ref<SlotGame> _slotGame;
    Engine::Ref<BaseRandomSymbolFeatureView> _view;
    FreeSpinsInPlay _freeSpins;
    bool _isActive = false, _didFreeSpinRetrigger = false;
    bool _triggerRoar = false;  // to be played when the reels start
};
DESCRIBED(RandomSymbolFeature, Engine::Component);

static const FeatureMappingAttribute<RandomSymbolFeatureConfig, RandomSymbolFeature> randomSymbolMapping;

}  // namespace Slots
