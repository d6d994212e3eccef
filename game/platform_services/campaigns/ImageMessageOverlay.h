#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Services {
class ImageMessage;
}

namespace Slots {

// Makes a message of the analytics service a dialog like all others: the game waits behind it, and the back
// key closes it.
class ImageMessageOverlay : public Overlay {
public:
    static void Show(Services::ImageMessage& message);  // its picture must be visible already

    bool IsShowing() const override { return true; }
    void OnBackKey() override;
    void OverlayUpdate() override;
};

}  // namespace Slots
