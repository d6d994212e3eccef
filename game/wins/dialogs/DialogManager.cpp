/*
 * Forwards each dialog to DialogWillShow or DialogDidHide and keeps no count: DialogsShowing
 * returns 0.
 */
#include "game/wins/dialogs/DialogManager.h"

namespace Slots {

void DialogManager::ShowDialog(BaseDialog* dialog) { DialogWillShow(dialog); }
void DialogManager::HideDialog(BaseDialog* dialog) { DialogDidHide(dialog); }
int DialogManager::DialogsShowing() const { return 0; }

}  // namespace Slots
