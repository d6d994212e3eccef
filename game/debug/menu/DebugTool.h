#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Slots {

// A developers' dialog that is there at once, and gone at once. The back key leaves it as its button does.
class DebugTool : public Overlay {
public:
    virtual void LeaveView() { Dismiss(); }

    bool IsShowing() const override { return true; }
    bool blockSoftBackButton() const override { return true; }
    void OverlayUpdate() override;
};

}  // namespace Slots
