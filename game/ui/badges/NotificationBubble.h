#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

// How many things wait, up to "9+"; it hides while there are none.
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
