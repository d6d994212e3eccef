#pragma once

#include "game/bonuses/pickem/BonusTotalDialog.h"

namespace Slots {

// Shows the total of a filmed scene. After it has hidden, the machine still counts it as open, until the
// owner has ended the bonus and calls `ReallyHide`.
class BankerOutroDialog : public BonusTotalDialog {
public:
    void ReallyHide() { BaseDialog::HidingFinished(); }

private:
    void BeginHiding() override;
    void HidingFinished() override { ReportFinished(); }
};

}  // namespace Slots
