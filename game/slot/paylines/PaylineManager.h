#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "engine/object/Event.h"
#include "game/reels/BaseManager.h"
#include "game/slot/paylines/PaylineIndicator.h"
#include "game/spin_service/model/Wins.h"

namespace Slots {

class IReel;
class PaylineControllerBase;
class PaylineSkittle;
class PaylineStroke;
class ReelLayoutConfig;
class SlotGame;
class Symbol;

// Shows what a spin has won on a machine's reels: all winning lines at once, then one after another, each
// with its cells lit, a stroke through them and its symbols in motion. A machine that wins in another way
// brings a `PaylineControllerBase` of its own, which takes over.
class PaylineManager : public BaseManager<PaylineIndicator> {
public:
    enum class PaylineState { Idle, FirstCycle, Looping, Cascade, Reset };

    // How the next wins are shown.
    enum class PaylineAnimationType {
        Normal,         // line by line, again and again while `LoopPaylines` is set
        AutoSpin,       // all at once
        FreeSpins,      // all at once, with a sound
        FirstCycleOnly  // line by line, once
    };

    using PaylineResultList = SpinModel::List<SpinModel::PaylineResult>;
    using CascadingPaylineResultList = SpinModel::List<SpinModel::CascadingPaylineResult>;
    using Callback = std::function<void()>;

    // ---- Set-up, by the machine ----

    static PaylineManager* Attach(Engine::SceneObject& go, SlotGame* slotGame);
    // With the rows of each reel, and the machine's lines if it has any. Once for each way in which it pays.
    using BaseManager::Initialize;
    void Initialize(const std::vector<std::shared_ptr<ReelLayoutConfig>>& reelsLayoutData,
                    std::shared_ptr<SpinModel::PaylineEvaluation> paylineEvaluation, float defaultCycleTime);

    // ---- How wins are shown ----

    PaylineAnimationType PaylineAnimType() const { return _paylineAnimType; }
    void SetPaylineAnimType(PaylineAnimationType type) { _paylineAnimType = type; }
    bool LoopPaylines = true;
    bool WaitForAnimation = true;  // false: a cycle counts as complete when it begins

    float DefaultCycleTime() const { return _defaultCycleTime; }  // seconds that each line is shown
    float CycleTime() const { return _cycleTime; }                // now: less while the game hurries
    void SetCycleTime(float seconds);
    void ResetCycleTime();
    float ShowAllPaylinesTime() const { return _showAllPaylinesTime; }  // seconds for all lines at once
    void SetShowAllPaylinesTime(float seconds);

    // ---- Showing wins ----

    // Everything that a spin has won. `CycleComplete` tells when all lines have been shown once; it is not
    // raised while the reels spin or if there is nothing to show.
    void PlayPaylineCycle(const PaylineResultList& paylineResults);
    void PlayCascadingPaylineCycle(const CascadingPaylineResultList& cascadingPaylineResults);

    // The same in pieces, for the steps after a spin: whether there is something to do, the preparation, and
    // the work, which the caller runs. Each calls its callback once.
    bool ShouldShowAllPayline(const PaylineResultList& paylineResults) const;
    bool ShouldCyclePaylines(const PaylineResultList& paylineResults) const;
    bool ShouldShowCascadePayline(const CascadingPaylineResultList& cascadingPaylineResults) const;
    void PrepareActiveSymbols();
    Engine::Routine PlayAllPaylinesNormalCo(PaylineResultList paylineResults, Callback callback);
    Engine::Routine CycleAllPaylinesNormal(PaylineResultList paylineResults, Callback callback);
    Engine::Routine PlayCascadePaylines(CascadingPaylineResultList cascadingPaylineResults,
                                        Callback callback);
    void PlayAllPaylinesNormal(const PaylineResultList& paylineResults, Callback argCallback);

    void Skip();              // shows the rest of the lines at once
    void StopPaylineCycle();  // every spin begins with it: the reels look as if nothing had been won

    Engine::Event<> CycleComplete;
    Engine::Event<const std::shared_ptr<SpinModel::PaylineResult>&> SinglePaylineCycled;  // a line is shown
    Engine::Event<const PaylineResultList&> AllPaylinesShow;  // all are, during an auto-spin
    Engine::Event<PaylineState> StateChanged;

    PaylineState CurrentState() const { return _currentState; }
    void ChangeState(PaylineState state);
    int CycleCount() const { return _cycleCount; }  // since the last stop
    void SetCycleCount(int count) { _cycleCount = count; }
    const PaylineResultList& PaylineResults() const { return _paylineResults; }
    const std::shared_ptr<SpinModel::PaylineResult>& CurrentPaylineResult() const {  // or none
        return _currentPaylineResult;
    }
    const std::shared_ptr<SpinModel::PaylineEvaluation>& PaylineEvaluation() const {  // or none
        return _paylineEvaluation;
    }
    void SetPaylineEvaluation(std::shared_ptr<SpinModel::PaylineEvaluation> evaluation) {
        _paylineEvaluation = std::move(evaluation);
    }

    // Which of these large symbols lie on the line that is shown, by their place in the list; none while
    // there is no line.
    std::optional<std::vector<int>> CanPlayAwardingAnimationForLargeSymbol(
        std::uint32_t argCenterIndex, const std::vector<Symbol*>& argLargeSymbols, float argSymbolWdith,
        float argSymbolHeight) const;

    // ---- The cells of the window: its children, reel by reel from the top ----

    int GetChildIndexFromReelRow(int idxReel, int idxRow) const;
    PaylineIndicator* GetPaylineIndicator(int idxReel, int idxRow) const;  // or none

    // ---- The markers beside the reels, one for each line and side ----

    void AddSkittle(PaylineSkittle* skittle);
    PaylineSkittle* GetSkittleByIndex(int paylineIndex) const;  // the first, or none

    // ---- The machine's own way to show wins, or none ----

    Engine::Ref<PaylineControllerBase> PaylineController() const { return _paylineController; }

    // What `PaylineControllerLines` hands back.
    void PaylineControllerLines_SetupPaylines(const PaylineResultList& argPaylineResults);
    Engine::RoutineHandle PaylineControllerLines_ShowAllPaylines(const PaylineResultList& argPaylineResults);
    Engine::RoutineHandle PaylineControllerLines_ShowPaylineWins(bool argLoop);
    Engine::RoutineHandle PaylineControllerLines_ShowAllPaylineWins(bool argLoop);
    void PaylineControllerLines_HideAllPaylineWins();
    void PaylineControllerLines_Skip();
    void PaylineControllerLines_Reset();

    // How far a cascade is, as its controller tells.
    Engine::Event<> CascadingStarted, CascadeStarted, CascadePayout, CascadeWinCycleStarted;
    Engine::Event<> CascadeWinCycleEnded, CascadeEnded, CascadingEnded;
    void PaylineControllerCascade_CascadingStarted() { CascadingStarted(); }
    void PaylineControllerCascade_CascadeStarted() { CascadeStarted(); }
    void PaylineControllerCascade_CascadePayout() { CascadePayout(); }
    void PaylineControllerCascade_CascadeWinCycleStarted() { CascadeWinCycleStarted(); }
    void PaylineControllerCascade_CascadeWinCycleEnded() { CascadeWinCycleEnded(); }
    void PaylineControllerCascade_CascadeEnded() { CascadeEnded(); }
    void PaylineControllerCascade_CascadingEnded() { CascadingEnded(); }

private:
    // A cell that a line runs through, with the symbol that stands there.
    struct Cell {
        int reel = 0, row = 0;
        Symbol* symbol = nullptr;
        Engine::Vector place;  // in the world
    };

    void LoadController();
    void BuildIndicators(const std::vector<std::shared_ptr<ReelLayoutConfig>>& reelsLayoutData);

    // ---- Showing wins ----
    void EnterState(PaylineState state);
    bool CanShow(const PaylineResultList& paylineResults) const;
    void SetPaylineResults(const PaylineResultList& paylineResults);
    bool IsOnReels(const SpinModel::PaylineResult& result) const;
    void SetCurrent(const std::shared_ptr<SpinModel::PaylineResult>& result);
    void CountCycle();

    Engine::Routine InternalCyclePaylines();
    Engine::Routine CycleByController();
    Engine::Routine InternalCascade();
    Engine::Routine ShowCascades();
    Engine::Routine ShowAllAtOnce();
    Engine::Routine ShowAllPaylines();  // only their strokes
    Engine::Routine ShowAllPaylineWins(bool loop);
    Engine::Routine ShowIndividualPaylineWins(bool loop, Callback callback);
    void PlayPaylineAudio() const;
    void LightSkittle(PaylineSkittle* skittle);  // and puts out the one before; none: only that
    void ResetPresentation();

    // ---- Drawing them ----
    std::vector<Cell> CellsOf(const SpinModel::PaylineResult& result) const;
    void ShowIndicatorsAndPaylines(const SpinModel::PaylineResult& currentResult, bool showPaylineIndicators);
    void HideIndicatorsAndPaylines(const SpinModel::PaylineResult& currentResult);
    void Light(const Cell& cell, PaylineIndicator& indicator, Engine::Color color);
    void DrawStroke(const SpinModel::PaylineResult& result, const std::vector<Cell>& cells,
                    Engine::Color color);
    void AddSkittlePaylinePositions(int paylineIndex, std::vector<Engine::Vector>& symbolPositions,
                                    bool isRightToLeft) const;
    Engine::Color ColorOf(const SpinModel::PaylineResult& result) const;
    void ClearPaylineStrokes();

    Engine::Ref<SlotGame> _slotGame;
    std::shared_ptr<SpinModel::PaylineEvaluation> _paylineEvaluation;
    Engine::Ref<PaylineControllerBase> _paylineController;
    std::shared_ptr<PaylineStroke> _paylineStroke;
    std::vector<Engine::Ref<PaylineSkittle>> _skittles;
    Engine::Ref<PaylineSkittle> _litSkittle;

    float _defaultCycleTime = 0, _cycleTime = 0, _showAllPaylinesTime = 0;
    PaylineAnimationType _paylineAnimType = PaylineAnimationType::Normal;
    PaylineState _currentState = PaylineState::Idle;
    int _cycleCount = 0;
    int _stopCount = 0;
    bool _skip = false;

    PaylineResultList _paylineResults;
    CascadingPaylineResultList _cascadingPaylineResults;
    std::shared_ptr<SpinModel::PaylineResult> _currentPaylineResult;
    std::vector<Engine::Ref<Symbol>> _inactiveSymbols;  // of the line before: they dim with the next one
};

}  // namespace Slots
