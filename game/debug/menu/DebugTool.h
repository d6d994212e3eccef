#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Slots {

// A dialog for developers, which opens and closes without an animation. The back key does the same as its
// button.
class DebugTool : public Overlay {
public:
    virtual void LeaveView() { Dismiss(); }

    bool IsShowing() const override { return true; }
    void OnBackKey() override { LeaveView(); }
};

}  // namespace Slots
