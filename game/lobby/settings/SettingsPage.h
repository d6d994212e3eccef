#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// A page of the settings, and its tab.
class SettingsPage : public Engine::Component {
public:
    // The second is visible while the page is shown.
    Engine::OptionalRef<Engine::SceneObject> tab, tabEnabled;

private:
    AUTHORED(SettingsPage, tab, tabEnabled)
};

}  // namespace Slots
