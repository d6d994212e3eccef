/*
 * Shows the settings view when content calls Load, and names the settings options and a button as
 * the place and the action.
 */
#include "game/lobby/LoadSettingsWindow.h"

#include "engine/object/Described.h"
#include "game/state/GameLocation.h"
#include "game/state/UIAction.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LoadSettingsWindow, Component);

void LoadSettingsWindow::Load() {
    Overlays::ShowSettingsView(GameLocation::SettingsOptions, UIAction::Button);
}

}  // namespace Slots
