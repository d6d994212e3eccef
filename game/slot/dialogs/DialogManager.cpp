/*
 * Keeps the list of open dialogs and raises an event after each change, so that listeners already
 * see the new count.
 */
#include "game/slot/dialogs/DialogManager.h"

#include <algorithm>

#include "game/slot/dialogs/BaseDialog.h"

namespace Slots {

void DialogManager::ShowDialog(BaseDialog* dialog) {
    // A dialog that shows again is not counted twice, and destroyed ones drop out.
    std::erase_if(_dialogs, [&](const auto& open) { return !open || open == dialog; });
    _dialogs.emplace_back(dialog);
    DialogWillShow(dialog);
}

void DialogManager::HideDialog(BaseDialog* dialog) {
    std::erase_if(_dialogs, [&](const auto& open) { return !open || open == dialog; });
    DialogDidHide(dialog);
}

int DialogManager::DialogsShowing() const {
    return int(std::ranges::count_if(_dialogs, [](const auto& open) { return open.Get(); }));
}

}  // namespace Slots
