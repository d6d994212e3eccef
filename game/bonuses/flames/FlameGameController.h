#pragma once

#include <functional>
#include <vector>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"
#include "game/bonuses/flames/FlameGameConfig.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/FlameBonus.h"

namespace Engine {
class Label;
}

namespace Slots {

class FlameFeatureSymbolPresentation;
class ScrollingReel;
namespace SpinModel {
struct WeightedReelSet;
}

// A second game in front of the machine's reels. Each cell holds a prize in a cube of ice, and is a reel of
// its own that may stop on a flame. One flame thaws the cube, a second one melts it. At the end the prizes of
// the melted cubes are paid. Cells are counted reel by reel, each from the top.
class FlameGameController : public Engine::Component, public IPausable, public IReelManagerOwner {
public:
    enum class State { Idle, PreIntro, Intro, Spin, Reveal, FinalResult, Outro, PostOutro, Reset };

    FlameGameController();
    ~FlameGameController() override;

    void Initialize(SlotGame& slotGame, std::shared_ptr<FlameGameConfig> config);
    void StartGame(std::shared_ptr<SpinModel::FlameBonusResult> flameResult);  // the game ends in `Idle`

    State CurrentState() const { return _states.Current(); }
    void ChangeState(State newState) { _states.Change(newState); }
    Engine::Event<State> StateChanged;
    std::function<void(std::int64_t)> Payout;  // called with the total when the prizes are shown
    std::int64_t TotalPayout() const { return _flameResult ? _flameResult->TotalPayout.value_or(0) : 0; }
    bool IsAwardsAnimating() const;

    void Pause() override { _states.Pause(); }
    void Resume() override { _states.ResumeHeld(); }
    bool IsPaused() const override { return _states.IsPaused(); }

    // ---- As the owner of the cells' reels ----

    const std::shared_ptr<Slots::ReelConfig>& ReelConfig() const override { return _config->FlameReelConfig; }
    void SetReelConfig(std::shared_ptr<Slots::ReelConfig>) override {}
    const std::shared_ptr<Slots::ReelWindowConfig>& ReelWindowConfig() const override {
        return _config->FlameReelWindowConfig;
    }
    const std::shared_ptr<Slots::SymbolDisplayOrder>& SymbolDisplayOrder() const override {
        return _config->FlameSymbolDisplayOrder;
    }
    SlotGame& Machine() override { return *_slotGame; }
    Slots::SymbolPool& SymbolPool() const override { return *_symbolPool; }
    const Engine::Ref<IReelManager>& ReelManager() const override { return _reelManager; }

private:
    enum class DialogState { Opening, Open, Closing, Closed };
    struct Cell {
        int column, row;
        Engine::Ref<ScrollingReel> reel;
        Engine::Ref<FlameGameAwardController> award;

        bool IsAmong(const SpinModel::List<SpinModel::Position2D>& positions) const;
        std::vector<std::string> StripThatStopsOn(bool flame) const;
        FlameFeatureSymbolPresentation* Flame() const;  // null while the cell shows no flame
    };

    std::size_t SpinCount() const;
    void ShowRound(std::size_t round) const;
    void BuildCells();
    std::shared_ptr<SpinModel::WeightedReelSet> GenerateReelSet() const;
    void PutCellsAway();
    void ShowMachinesSymbols(bool isShown) const;
    void PlaySound(std::string_view name) const;

    void EnterState(State state);
    Engine::Routine EnterPreIntro();
    Engine::Routine EnterIntro();
    Engine::Routine EnterSpin();
    Engine::Routine FollowSpeedCurve();
    Engine::Routine EnterReveal();
    Engine::Routine ThawLitCells();
    Engine::Routine EnterFinalResult();
    Engine::Routine EnterOutro();
    Engine::Routine EnterPostOutro();
    void EnterReset();

    std::function<void()> Noting(DialogState state);
    Engine::Routine UntilDialogIs(DialogState state);

    std::vector<Engine::Ref<Engine::SceneObject>> AwardPlaceholders;  // one for each cell
    Engine::OptionalRef<Engine::Label> RoundText;
    AUTHORED(FlameGameController, AwardPlaceholders, RoundText)

    Engine::Event<State> _stateAssigned;
    PausableStates<State> _states{this, _stateAssigned, StateChanged, &FlameGameController::EnterState};
    Engine::Ref<SlotGame> _slotGame;
    std::shared_ptr<FlameGameConfig> _config;
    std::unique_ptr<Slots::SymbolPool> _symbolPool;
    Engine::Ref<IReelManager> _reelManager;
    std::vector<Cell> _cells;
    Engine::Ref<FreeSpinsBeginDialog> _dialogBegin;
    Engine::Ref<FreeSpinsEndDialog> _dialogEnd;

    std::shared_ptr<SpinModel::FlameBonusResult> _flameResult;
    std::size_t _idxCurrentSpin = 0;
    DialogState curDialogState = DialogState::Closed;
};

}  // namespace Slots
