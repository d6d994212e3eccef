#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

// A button that leads out of the settings, and its text.
class SettingsButtonPanel : public Engine::Component {
public:
    Engine::Ref<Engine::Button> button;
    Engine::Ref<Engine::Label> textLabel;

private:
    AUTHORED(SettingsButtonPanel, button, textLabel)
};

}  // namespace Slots
