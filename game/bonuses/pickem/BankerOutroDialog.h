#pragma once

#include "game/bonuses/pickem/BonusTotalDialog.h"

namespace Slots {

// The total of a filmed scene. When it has hidden the machine still counts it as open, until its owner has
// ended the bonus and says `ReallyHide`.
class BankerOutroDialog : public BonusTotalDialog {
public:
    void ReallyHide() { BaseDialog::HidingFinished(); }

private:
    void BeginHiding() override;
    void HidingFinished() override { ReportFinished(); }
};

}  // namespace Slots
