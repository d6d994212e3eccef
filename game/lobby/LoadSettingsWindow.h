#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// Lets a button of the lobby open the settings.
class LoadSettingsWindow : public Engine::Component {
public:
    void Load();

private:
    AUTHORED(LoadSettingsWindow, Load)
};

}  // namespace Slots
