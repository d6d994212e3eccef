#pragma once

#include "game/bonuses/pickem/BonusTotalDialog.h"

namespace Slots {

class UIAudioData;

// Shows what the levels of picks have won.
class MysteryDoorPickemOutroDialog : public BonusTotalDialog {
public:
    using BonusTotalDialog::Show;
    void Show() override;

private:
    void BeginHiding() override { Hide(); }
    void HidingFinished() override;

    Engine::OptionalRef<UIAudioData> _onShowUIAudioData, _onHideUIAudioData;
    AUTHORED(MysteryDoorPickemOutroDialog, _onShowUIAudioData, _onHideUIAudioData)
};

}  // namespace Slots
