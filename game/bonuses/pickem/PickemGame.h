#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

#include "engine/animation/Curve.h"
#include "game/slot/dialogs/BaseDialog.h"

namespace Slots {

class AnimateSymbolsToPositions;
class PickemIntroDialog;
class PickemOutroDialog;
class PickemSelection;

// A board of covered picks. Whichever one the player presses gets the next value of the list. A value of 0
// ends the picking. Then the other picks show the values that are left, the prizes fly together, and a dialog
// shows the total.
class PickemGame : public BaseDialog {
public:
    enum class State { Idle, Intro, Picking, Lost, Outro };
    using Callback = std::function<void()>;

    void Initialize(SlotGame* slotGame) override;
    // `_specialsLimit`: how many of the highest values count as big wins.
    using BaseDialog::Show;
    void Show(std::vector<std::uint64_t> _values, std::uint32_t _specialsLimit, std::uint64_t _totalPayout,
              Callback _finished, Callback argOnIntroDialogClosed = {});
    void Finished() { Hide(); }

    State CurrentState() const { return _state; }
    Engine::Event<State> StateChanged;

protected:
    // ---- Steps that derived boards change ----
    virtual Engine::Routine AnimateSymbols();
    void ShowingFinished() override;  // shows the intro dialog
    virtual void OnIntroDialogClosed() { IntroFinished(); }
    void IntroFinished();
    virtual void AnnounceEnd();
    virtual void ShowTotal(PickemOutroDialog& outro, std::uint64_t total, Callback closed);
    virtual void OnOutroDialogClosed() { Finished(); }

    std::vector<Engine::Ref<PickemSelection>> pickemSelections;

private:
    void ChangeState(State newState);
    void SetInteraction(bool interactable);

    // ---- The beginning ----
    void SetData();
    void FindLowestBigWin();

    // ---- Picking ----
    void SetPickemSelectionData(PickemSelection& pick);
    void SelectionStarted(PickemSelection* pick);
    void SelectionFinished(PickemSelection* pick);
    Engine::Routine AllowNextPick();

    // ---- The end ----
    Engine::Routine EndSequence();
    Engine::Routine GatherPrizes();
    void ShowPickemFinishedDialog();
    void HidingFinished() override;

    State _state = State::Idle;
    Engine::Ref<PickemIntroDialog> pickemIntroDialog;
    Engine::Ref<PickemOutroDialog> pickemWinOutroDialog;

    Callback _onIntroDialogClosed, finished;
    std::vector<std::uint64_t> values;
    std::uint64_t totalPayout = 0;
    std::uint32_t specialsLimit = 0;
    std::optional<std::uint64_t> lowestBigWinValue;
    std::size_t selectedIndex = 0;  // index of the next value
    Engine::Ref<PickemSelection> _lastPick;

    std::vector<Engine::Ref<Engine::SceneObject>> IconContainers;  // one for each pick
    Engine::Ref<Engine::Animator> BackdropAnimator, ViewAnimator;
    Engine::Ref<Slots::AnimateSymbolsToPositions> AnimateSymbolsToPositions;
    float TimeUntilNextPick = 0, HoldDuration = 0, AnimateToCenterDuration = 0;  // seconds
    float WaitForSymbolAnimationToFinish = 0;
    Engine::Curve AnimateToCenterAnimationCurve{{0, 0}, {1, 1}};
    AUTHORED(PickemGame, IconContainers, BackdropAnimator, ViewAnimator, AnimateSymbolsToPositions,
             TimeUntilNextPick, HoldDuration, AnimateToCenterDuration, WaitForSymbolAnimationToFinish,
             AnimateToCenterAnimationCurve)
};

}  // namespace Slots
