/*
 * Lays the game's dialog handling over a message's picture by adding the overlay to the picture
 * itself. Closing starts at the message: its dismissal and its action both dismiss the overlay.
 * The back key and an expired text therefore press the picture's own close button and do not
 * dismiss the overlay directly.
 */
#include "game/platform_services/campaigns/ImageMessageOverlay.h"

#include "engine/object/Described.h"
#include "game/platform_services/campaigns/ImageMessageCustomText.h"
#include "game/ui/dialogs/Overlays.h"
#include "services/analytics/ImageMessage.h"

namespace Slots {

DESCRIBED(ImageMessageOverlay, Overlay);

void ImageMessageOverlay::Show(Services::ImageMessage& message) {
    Engine::SceneObject& picture = *message.DisplayObject();
    // The name is read before the overlay is added and set again once it is shown, so the picture
    // keeps it whatever these steps do to it.
    const std::string name = picture.Name();
    auto& overlay = picture.Add<ImageMessageOverlay>();
    Overlays::ShowOverlay(overlay);
    picture.SetName(name);
    message.OnDismiss.Add(&overlay, [&overlay](const auto&) { overlay.Dismiss(); });
    message.OnAction.Add(&overlay, [&overlay](const auto&, const auto&) { overlay.Dismiss(); });
}

// An offer that has ended closes by itself.
void ImageMessageOverlay::OverlayUpdate() {
    // Leaves at the first expired text, so several of them press the button just once per update.
    for (const auto* text : Host().GetAllInChildren<ImageMessageCustomText>())
        if (text->IsOver()) return OnBackKey();
}

void ImageMessageOverlay::OnBackKey() {
    // A picture without a button of this name stays open.
    for (auto* button : Host().GetAllInChildren<Services::ImageMessageButton>())
        if (button->Host().Name() == "CloseButton") return button->OnPressed();
}

}  // namespace Slots
