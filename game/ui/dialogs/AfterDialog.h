#pragma once

#include <functional>

#include "game/ui/dialogs/OverlayProtocol.h"

// What a screen does with the answer to a dialog stands beside the dialog's class, so the screen names none:
//
//     static const AfterDialog<GameViewUIController, PurchasePrompt> letCoinsFly(
//         [](GameViewUIController& view, PurchasePrompt& prompt, Overlay::OverlayResultButtonType) { ... });
//
// The screens are `GameViewUIController` and `LobbyScreen`; `IGameController` stands for both. Classes that
// derive from the screen or from the dialog are meant too.
namespace Slots {

class DialogReaction {
public:
    // What a screen pushes to `Overlays`, to have all that is registered for it done.
    static OverlayProtocolNode Of(Engine::Component& screen);

protected:
    enum class Moment { WillDismiss, DidDismiss };
    using Function = std::function<void(Engine::Component&, Overlay&, Overlay::OverlayResultButtonType)>;

    DialogReaction(Moment moment, Function react);

    template <class Screen, class Dialog, class React>
    static Function OnlyFor(React react) {
        return [react](Engine::Component& anyScreen, Overlay& anyDialog, auto button) {
            auto* screen = dynamic_cast<Screen*>(&anyScreen);
            auto* dialog = dynamic_cast<Dialog*>(&anyDialog);
            if (screen && dialog) react(*screen, *dialog, button);
        };
    }

private:
    static std::vector<Function>& At(Moment moment);
};

// It has been answered, and begins to leave.
template <class Screen, class Dialog>
struct AsDialogLeaves : DialogReaction {
    explicit AsDialogLeaves(auto react)
        : DialogReaction(Moment::WillDismiss, OnlyFor<Screen, Dialog>(react)) {}
};

// It is off the stack, and can be read until the frame ends.
template <class Screen, class Dialog>
struct AfterDialog : DialogReaction {
    explicit AfterDialog(auto react) : DialogReaction(Moment::DidDismiss, OnlyFor<Screen, Dialog>(react)) {}
};

}  // namespace Slots
