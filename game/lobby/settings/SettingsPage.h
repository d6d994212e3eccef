#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// One page of the settings, with the tab that leads to it.
class SettingsPage : public Engine::Component {
public:
    Engine::OptionalRef<Engine::SceneObject> tab, tabEnabled;  // the second one is seen while the page is

private:
    AUTHORED(SettingsPage, tab, tabEnabled)
};

}  // namespace Slots
