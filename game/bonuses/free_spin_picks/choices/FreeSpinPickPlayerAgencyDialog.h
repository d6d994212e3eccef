#pragma once

#include <functional>
#include <memory>

#include "game/bonuses/free_spin_picks/FreeSpinChoicesDialog.h"

namespace Slots {

class AudioEvent;
namespace SpinModel {
struct FreeSpinChoiceEvaluation;
struct FreeSpinSymbolReplacementChoiceEvaluation;
}  // namespace SpinModel

// A dialog of open choices: each shows its award before the player picks. After hiding, the dialog reports
// the index of the choice.
class FreeSpinPickPlayerAgencyDialog : public FreeSpinChoicesDialog {
public:
    static constexpr const char* DIALOG_INTRO_TRIGGER = "TriggerIntro";
    using Chosen = std::function<void(std::int32_t index)>;

    using BaseDialog::Show;
    void Show(const SpinModel::FreeSpinSymbolReplacementChoiceEvaluation& argMathModelEval,
              Chosen completedCallback);
    void Show(const SpinModel::FreeSpinChoiceEvaluation& argMathModelEval, Chosen completedCallback);

    void PlayAnimationEventAudio(std::shared_ptr<AudioEvent> argAudioEvent);  // called by animation clips

private:
    void ShowChoices(Chosen completedCallback,
                     const std::function<void(FreeSpinPickSelection&, std::size_t)>& setData);
    void AnnounceChoice() override;
    void BringIn(FreeSpinPickSelection& selection) override;

    void BeginPicking(FreeSpinPickSelection* selection) override;
    std::shared_ptr<AudioEvent> GetItemSelectedAudioEvent(std::size_t argSelectedIndex) const;
    void FinishedPicking() override { StartRoutine(AnimateAllPicks()); }
    Engine::Routine AnimateAllPicks();
    void HidingFinished() override;

    Chosen finished;
    std::int32_t _selectedIndex = 0;

    std::shared_ptr<AudioEvent> _onDialogShowAudioEvent;
    std::vector<std::shared_ptr<AudioEvent>> _itemSelectedAudioEvent;  // empty for the machine's usual sound
    bool _skipFreeSpinPickRevealedAudioEvent = false;
    AUTHORED(FreeSpinPickPlayerAgencyDialog, _onDialogShowAudioEvent, _itemSelectedAudioEvent,
             _skipFreeSpinPickRevealedAudioEvent, PlayAnimationEventAudio)
};

}  // namespace Slots
