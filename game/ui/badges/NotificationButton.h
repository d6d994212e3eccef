#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

class ButtonDisableHandler;
class NotificationData;

// A button with a badge, which shows how many things wait on the page that it opens.
class NotificationButton : public Engine::Component {
public:
    void RefreshCount();
    ButtonDisableHandler* Button() const { return _button; }

    void OnStarted() override { RefreshCount(); }

private:
    void Add(int more);

    Engine::Ref<ButtonDisableHandler> _button;
    std::vector<Engine::Ref<NotificationData>> _data;
    Engine::Ref<Engine::SceneObject> _parentPipObject;
    Engine::Ref<Engine::Label> _pipText;
    int count = 0, _questions = 0;

    AUTHORED(NotificationButton, _button, _data, _parentPipObject, _pipText, RefreshCount)
};

}  // namespace Slots
