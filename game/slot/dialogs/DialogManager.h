#pragma once

#include <vector>

#include "engine/object/Event.h"
#include "engine/object/Object.h"

namespace Slots {

class BaseDialog;

// Knows which dialogs of a machine's bonuses and features are open.
class DialogManager : public Engine::Object {
public:
    // Called by the dialog itself: when it begins to show, and when it has disappeared.
    void ShowDialog(BaseDialog* dialog);
    void HideDialog(BaseDialog* dialog);

    Engine::Event<BaseDialog*> DialogWillShow, DialogDidHide;

    bool ShowingDialog() const { return DialogsShowing() > 0; }
    int DialogsShowing() const;  // without dialogs that were destroyed while open

private:
    std::vector<Engine::Ref<BaseDialog>> _dialogs;
};

}  // namespace Slots
