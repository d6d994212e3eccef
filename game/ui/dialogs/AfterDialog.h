#pragma once

#include <functional>

#include "game/ui/dialogs/OverlayProtocol.h"

// Lets the code beside a dialog say what a screen does after it, so that the screen doesn't need to know the
// dialog:
//
//     static const AfterDialog<GameViewUIController, PurchasePrompt> letCoinsFly(
//         [](GameViewUIController& view, PurchasePrompt& prompt, Overlay::OverlayResultButtonType) { ... });
//
// The screens are `GameViewUIController` and `LobbyScreen`; `IGameController` stands for both. The reaction
// also runs for classes that derive from the screen or from the dialog.
namespace Slots {

class DialogReaction {
public:
    // Returns the callbacks that a screen has to push to `Overlays`, so that its registered reactions run.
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

// Runs when the dialog is answered and starts to close.
template <class Screen, class Dialog>
struct AsDialogLeaves : DialogReaction {
    explicit AsDialogLeaves(auto react)
        : DialogReaction(Moment::WillDismiss, OnlyFor<Screen, Dialog>(react)) {}
};

// Runs when the dialog has left the stack. It can still be read until the frame ends.
template <class Screen, class Dialog>
struct AfterDialog : DialogReaction {
    explicit AfterDialog(auto react) : DialogReaction(Moment::DidDismiss, OnlyFor<Screen, Dialog>(react)) {}
};

}  // namespace Slots
