#pragma once

#include "game/slot/IBonus.h"
#include "game/slot/PausableStates.h"
#include "game/slot/SlotGame.h"
#include "game/slot/dialogs/BaseDialog.h"

namespace Slots {

enum class PickemStates { Idling, Intro, Picking, Outro, Resetting };

// The base of bonuses that show one board, and end when the board has been played.
class BoardBonus : public Engine::Component, public IBonus {
public:
    std::int32_t Priority() const override { return 0; }
    bool ShouldActivate(const std::shared_ptr<SpinModel::SpinResult>&) override { return false; }

    void BonusStart() override;
    void BonusEnd() final;
    void IntroFinished() { ChangeState(PickemStates::Picking); }
    Engine::Event<> Started;

    Engine::Event<PickemStates> StateChanged;
    PickemStates CurrentState() const { return _states.Current(); }
    void Pause() final { _states.Pause(); }
    void Resume() override { _states.ResumeHeld(); }  // an open board is not shown again
    bool IsPaused() const final { return _states.IsPaused(); }

protected:
    // The board exists until the player leaves the machine.
    template <class Board>
    Board& MakeBoard(SlotGame& slotGame, const char* path) {
        const std::string& machine = slotGame.MachineName();
        Board& board =
            BaseDialog::InstantiateDialogFromAssetbundleOrResources<Board>(slotGame, machine, machine + path);
        KeepBoard(board);
        return board;
    }
    void ChangeState(PickemStates newState) { _states.Change(newState); }
    std::function<void()> WhenBoardHasHidden();

    virtual void EnterIntro() { IntroFinished(); }
    virtual void EnterPicking() = 0;  // the board is active, but not shown yet
    virtual std::uint64_t TotalWin() const = 0;
    virtual void EnterReset();

private:
    void KeepBoard(BaseDialog& board);
    void EnterState(PickemStates state);
    void SlotMachineExitedCallback();

    Engine::Event<PickemStates> _stateAssigned;
    PausableStates<PickemStates> _states{this, _stateAssigned, StateChanged, &BoardBonus::EnterState};
    Engine::Ref<BaseDialog> _board;
};

}  // namespace Slots
