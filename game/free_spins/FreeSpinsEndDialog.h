/*
 * Declares the dialog that closes a bonus, set up by one of two Initialize overloads and filled
 * anew at each Show. The overload with a text keeps Show from choosing the description by the
 * result. Derived dialogs override Show to add effects to it.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/free_spins/FreeSpinsDialog.h"

namespace Slots {

// Shows what a bonus has won, until the player closes it.
class FreeSpinsEndDialog : public FreeSpinsDialog {
public:
    using FreeSpinsDialog::Initialize;
    void Initialize(SlotGame* argSlotGame, std::string argOverrideText);  // for other bonuses
    void UpdateDialogDescriptionText(std::string argDescText);

    using FreeSpinsDialog::Show;
    virtual void Show(std::uint64_t value, Callback finished, Callback onHideStarted);

protected:
    void HidingFinished() override;

private:
    void ButtonPressed() override;
    void ShowTexts(std::uint64_t value);

    Engine::OptionalRef<Engine::Label> _headerText, _descriptionText, _closeButtonText, _countFreeSpinsText;
    // {0} becomes the number of spins played.
    std::string _countFreeSpinsTextString = "in {0} Free Spins!";
    // Has an effect only if a sound for showing is authored.
    bool _playScatterPayCoinLoopOnAudioOverride = true;
    std::vector<Engine::OptionalRef<Engine::SceneObject>> _noWinObjects;  // visible only if there is a win
    Engine::OptionalRef<Engine::SceneObject> _coinPanel;
    Callback _onHidePressed;
    // Not cleared once set, so it holds for later showings too.
    bool _descriptionTextOverride = false;

    AUTHORED(FreeSpinsEndDialog, _headerText, _descriptionText, _closeButtonText, _countFreeSpinsText,
             _countFreeSpinsTextString, _playScatterPayCoinLoopOnAudioOverride, _noWinObjects, _coinPanel)
};

}  // namespace Slots
