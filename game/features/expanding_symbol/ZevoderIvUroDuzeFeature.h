#pragma once

#include <functional>
#include <map>
#include <vector>

#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/reels/IReelManager.h"
#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Engine {
class Picture;
}

namespace Slots {

class BaseSymbolPresentation;
class ZevoderIvUroDuzePaylineIndicator;
class ZevoderIvUroDuzeSymbolPresentation;

// Times are in seconds.
class ZevoderIvUroDuzeFeatureConfig : public BaseMachineConfig {
public:
    float SymbolExpandDelay = 0;           // how long only the marked symbol is shown
    float AfterTransformIfNoWinDelay = 0;  // how long the big symbol is shown if it wins nothing
    float FinalTransformedDelay = 0;       // before the next free spin
    std::vector<std::shared_ptr<Engine::Picture>> PaytableSprites;

    AUTHORED(ZevoderIvUroDuzeFeatureConfig, SymbolExpandDelay, AfterTransformIfNoWinDelay,
             FinalTransformedDelay, PaytableSprites)
};

// After the wins of a spin, one of its symbols grows over three reels, and the paylines pay once more. After
// a paid spin this is a step of its own, and a free spin is held in `RewardFeature` for it. The next spin
// restores the reels.
class ZevoderIvUroDuzeFeature : public Engine::Component,
                                public IPostSpinPayoutFeature,
                                public IPostSpinProcess {
public:
    enum class State {
        None,
        Initialized,   // the result contains an expanding symbol
        SpinFinished,  // that symbol is marked
        FeaturePresentation,
        PayoutPresentation,
        FeaturePresentationComplete,
        CleanupPresentation
    };
    State CurrentState() const { return _currentState; }

    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    bool IsActive() const override { return _isActive; }
    void Activate() override;
    void Deactivate() override { _isActive = false; }

    bool ShouldExecute() const override { return IsTriggered(); }
    void Execute() override;
    std::shared_ptr<PostSpinEvent> MakeSpinEvent() override;

    bool IsTriggered() const override { return _featureSpinResult != nullptr; }
    std::int64_t DefaultPayout() const override { return _defaultPayout; }
    std::int64_t Payout() const override { return _payout; }
    bool IsPlayingPresentation() const override;
    bool IsProcessed() const override;
    void UpdateFeaturePayout(std::function<void()> payoutAction) override;
    void PayoutComplete(std::function<void()> finishAction) override {
        _finishAction = std::move(finishAction);
    }

    // For developers: adds an expanding symbol to a spin with line wins, which pays a thousand times as much.
    static void DbgMakeFakeSpinResult(SpinModel::SpinResult& spinResult);

private:
    // ---- The moments at which the feature acts ----
    void SlotGameOnStateAssigned(SlotGame::SlotStates state);
    void FreeSpinStateAssigned(FreeSpinStates state);
    void InitFeature(const std::shared_ptr<SpinModel::SpinResult>& spinResult);
    void OnSpinningFinished();
    void HoldForFeature();

    // ---- The presentation ----
    Engine::Routine SeqStartFeature();
    Engine::Routine SeqExpand();
    void CreateBigSymbol();
    void AwaitTag(ZevoderIvUroDuzeSymbolPresentation& symbol, const char* tag);
    void OnSymbolStateEnter(BaseSymbolPresentation* symbol, const std::string& tag);
    bool DoScattersFollow() const;
    Engine::Routine SeqShowWins();
    void PaylineManagerOnCycleComplete();
    Engine::Routine SeqPayOut();
    void RestoreReels();
    void CompleteFeature();

    bool _isActive = false;
    std::int64_t _defaultPayout = 0, _payout = 0;
    State _currentState = State::None;
    Engine::Ref<SlotGame> _slotGame;
    std::shared_ptr<ZevoderIvUroDuzeFeatureConfig> _config;
    FreeSpinsInPlay _freeSpins;
    std::shared_ptr<SpinModel::SpinResult> _featureSpinResult;

    Engine::Ref<Symbol> _expandingSymbol, _bigSymbol;
    Engine::Ref<ZevoderIvUroDuzePaylineIndicator> _expandingSymbolIndicator;
    std::vector<Engine::Ref<IReel>> _affectedReels;  // reels whose symbols were replaced
    ReelWindow _originalReelWindow;
    // The symbols whose animation is awaited, each with the tag of the state that ends it.
    std::map<BaseSymbolPresentation*, std::string> _animatingSymbols;

    std::function<void()> _payoutAction, _finishAction;
    bool _isPaylineCycleComplete = false, _payoutUpdateRequested = false;
};

}  // namespace Slots
