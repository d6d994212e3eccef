/*
 * Declares a dialog that is filled before it is shown and closes itself if the player does not.
 * Each showing starts a timer, and both ways of closing go through `Hide`.
 */
#pragma once

#include "game/bonuses/haunted/HauntedDialog.h"
#include "game/bonuses/haunted/RewardData.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

// Announces the free spins that were picked, and their wild symbols.
class ResultsDialog : public HauntedDialog {
public:
    void Initialize(SlotGame* slotGame);
    void SetRewardData(const RewardData& rewardData);
    void Show() override;
    void Hide() override;
    void CleanUp();

private:
    // Replaces the base version, so `CleanUp` has to deactivate the host itself.
    void Hidden() override { CleanUp(); }
    Engine::Routine CloseLater();

    Engine::Ref<Engine::Label> _freeSpinsAwardedText;
    std::vector<Engine::Ref<Engine::Image>> _wildSymbols;
    Engine::Ref<Engine::Button> _continueButton;
    float _autoCloseTime = 4;  // seconds
    AUTHORED(ResultsDialog, _freeSpinsAwardedText, _wildSymbols, _continueButton, _autoCloseTime)

    Engine::Ref<SlotGame> _slotGame;
    // The pending timed close, kept so that an earlier click can cancel it.
    Engine::RoutineHandle _closingCoroutine;
};

}  // namespace Slots
