#pragma once

#include <vector>

#include "engine/object/Event.h"
#include "engine/object/Object.h"

namespace Slots {

class BaseDialog;

// Knows which dialogs of a machine's bonuses and features are open.
class DialogManager : public Engine::Object {
public:
    // By the dialog itself, as it shows and when it has gone.
    void ShowDialog(BaseDialog* dialog);
    void HideDialog(BaseDialog* dialog);

    Engine::Event<BaseDialog*> DialogWillShow, DialogDidHide;

    bool ShowingDialog() const { return DialogsShowing() > 0; }
    int DialogsShowing() const;  // those that were destroyed without a word do not count

private:
    std::vector<Engine::Ref<BaseDialog>> _dialogs;
};

}  // namespace Slots
