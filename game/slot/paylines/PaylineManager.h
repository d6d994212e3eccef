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

// Shows what a spin has won: first all winning lines at once, then one after another. For each line, its
// cells are highlighted, a stroke is drawn through them, and their symbols are animated. A machine that shows
// its wins in another way has its own `PaylineControllerBase`, which takes over.
class PaylineManager : public BaseManager<PaylineIndicator> {
public:
    enum class PaylineState { Idle, FirstCycle, Looping, Cascade, Reset };

    // How the next wins are shown.
    enum class PaylineAnimationType {
        Normal,         // one line after another, repeated while `LoopPaylines` is set
        AutoSpin,       // all at once
        FreeSpins,      // all at once, with a sound
        FirstCycleOnly  // one line after another, once; then all that has won shines
    };

    using PaylineResultList = SpinModel::List<SpinModel::PaylineResult>;
    using CascadingPaylineResultList = SpinModel::List<SpinModel::CascadingPaylineResult>;
    using Callback = std::function<void()>;

    // ---- Set-up, by the machine ----

    static PaylineManager* Attach(Engine::SceneObject& go, SlotGame* slotGame);
    // Takes the number of rows of each reel, and the machine's lines if it has any. Called once for each way
    // in which the machine pays.
    using BaseManager::Initialize;
    void Initialize(const std::vector<std::shared_ptr<ReelLayoutConfig>>& reelsLayoutData,
                    std::shared_ptr<SpinModel::PaylineEvaluation> paylineEvaluation, float defaultCycleTime);

    // ---- How wins are shown ----

    PaylineAnimationType PaylineAnimType() const { return _paylineAnimType; }
    void SetPaylineAnimType(PaylineAnimationType type) { _paylineAnimType = type; }
    bool LoopPaylines = true;
    bool WaitForAnimation = true;  // if false, a cycle counts as complete as soon as it begins

    float DefaultCycleTime() const { return _defaultCycleTime; }  // seconds that each line is shown
    float CycleTime() const { return _cycleTime; }                // the current value; shorter in fast play
    void SetCycleTime(float seconds);
    void ResetCycleTime();
    float ShowAllPaylinesTime() const { return _showAllPaylinesTime; }  // seconds for all lines at once
    void SetShowAllPaylinesTime(float seconds);

    // ---- Showing wins ----

    // Shows everything that a spin has won. `CycleComplete` is raised when all lines have been shown once,
    // but not if the reels spin or if there is nothing to show.
    void PlayPaylineCycle(const PaylineResultList& paylineResults);
    void PlayCascadingPaylineCycle(const CascadingPaylineResultList& cascadingPaylineResults);

    // The same in parts, for the steps after a spin: the `Should...` functions tell whether there is
    // something to show, `PrepareActiveSymbols` prepares it, and the others return routines for the caller to
    // run. Each of them calls its callback once.
    bool ShouldShowAllPayline(const PaylineResultList& paylineResults) const;
    bool ShouldCyclePaylines(const PaylineResultList& paylineResults) const;
    bool ShouldShowCascadePayline(const CascadingPaylineResultList& cascadingPaylineResults) const;
    void PrepareActiveSymbols();
    Engine::Routine PlayAllPaylinesNormalCo(PaylineResultList paylineResults, Callback callback);
    Engine::Routine CycleAllPaylinesNormal(PaylineResultList paylineResults, Callback callback);
    Engine::Routine PlayCascadePaylines(CascadingPaylineResultList cascadingPaylineResults,
                                        Callback callback);
    void PlayAllPaylinesNormal(const PaylineResultList& paylineResults, Callback argCallback);

    void Skip();              // shows the remaining lines at once
    void StopPaylineCycle();  // called at the start of every spin; removes all signs of a win

    Engine::Event<> CycleComplete;
    // Raised when a single line is shown.
    Engine::Event<const std::shared_ptr<SpinModel::PaylineResult>&> SinglePaylineCycled;
    // Raised when all lines are shown during auto-spin.
    Engine::Event<const PaylineResultList&> AllPaylinesShow;
    Engine::Event<PaylineState> StateChanged;

    PaylineState CurrentState() const { return _currentState; }
    void ChangeState(PaylineState state);
    int CycleCount() const { return _cycleCount; }  // since wins were last stopped
    void SetCycleCount(int count) { _cycleCount = count; }
    const PaylineResultList& PaylineResults() const { return _paylineResults; }
    const std::shared_ptr<SpinModel::PaylineResult>& CurrentPaylineResult() const {  // may be null
        return _currentPaylineResult;
    }
    const std::shared_ptr<SpinModel::PaylineEvaluation>& PaylineEvaluation() const {  // may be null
        return _paylineEvaluation;
    }
    void SetPaylineEvaluation(std::shared_ptr<SpinModel::PaylineEvaluation> evaluation) {
        _paylineEvaluation = std::move(evaluation);
    }

    // Tells which of these large symbols lie on the line that is currently shown. Returns their indices in
    // the list, or nullopt if no line is shown.
    std::optional<std::vector<int>> CanPlayAwardingAnimationForLargeSymbol(
        std::uint32_t argCenterIndex, const std::vector<Symbol*>& argLargeSymbols, float argSymbolWdith,
        float argSymbolHeight) const;

    // ---- The cells of the reel window (the manager's children, reel by reel from the top) ----

    int GetChildIndexFromReelRow(int idxReel, int idxRow) const;
    PaylineIndicator* GetPaylineIndicator(int idxReel, int idxRow) const;  // may be null

    // ---- The markers beside the reels, one for each line and side ----

    void AddSkittle(PaylineSkittle* skittle);
    PaylineSkittle* GetSkittleByIndex(int paylineIndex) const;  // the first marker of this line; may be null

    // ---- The machine's own controller; may be null ----

    Engine::Ref<PaylineControllerBase> PaylineController() const { return _paylineController; }

    // `PaylineControllerLines` calls these to use the standard display.
    void PaylineControllerLines_SetupPaylines(const PaylineResultList& argPaylineResults);
    Engine::RoutineHandle PaylineControllerLines_ShowAllPaylines(const PaylineResultList& argPaylineResults);
    Engine::RoutineHandle PaylineControllerLines_ShowPaylineWins(bool argLoop);
    Engine::RoutineHandle PaylineControllerLines_ShowAllPaylineWins(bool argLoop);
    void PaylineControllerLines_HideAllPaylineWins();
    void PaylineControllerLines_Skip();
    void PaylineControllerLines_Reset();

    // The progress of a cascade, reported by its controller.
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
    // A cell on a line, and the symbol in it.
    struct Cell {
        int reel = 0, row = 0;
        Symbol* symbol = nullptr;
        Engine::Vector place;  // in world coordinates
    };

    void LoadController();
    void BuildIndicators(const std::vector<std::shared_ptr<ReelLayoutConfig>>& reelsLayoutData);

    // ---- Showing wins ----
    void EnterState(PaylineState state);
    bool CanShow(const PaylineResultList& paylineResults) const;
    void SetPaylineResults(const PaylineResultList& paylineResults);
    bool IsOnReels(const SpinModel::PaylineResult& result) const;
    void CountCycle();

    Engine::Routine InternalCyclePaylines();
    Engine::Routine CycleByController();
    Engine::Routine InternalCascade();
    Engine::Routine ShowCascades();
    Engine::Routine ShowAllAtOnce();
    Engine::Routine ShowAllPaylines();  // only their strokes
    Engine::Routine ShowAllPaylineWins(bool loop);
    Engine::Routine ShowIndividualPaylineWins(bool loop, Callback callback);
    void LightAllWinners();
    void PlayPaylineAudio() const;
    void LightSkittle(PaylineSkittle* skittle);  // switches off the previous marker; null only does that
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
    // Symbols of the previous line, which dim when the next one is shown.
    std::vector<Engine::Ref<Symbol>> _inactiveSymbols;
};

}  // namespace Slots
