#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

// Shows how many messages or gifts wait for the player, up to "9+". It is hidden at 0.
class NotificationBubble : public Engine::Component {
public:
    void Set(int amount);
    void OnCreated() override;

private:
    Engine::Ref<Engine::Label> Text;
    AUTHORED(NotificationBubble, Text, Set)

    bool _set = false;
};

}  // namespace Slots
