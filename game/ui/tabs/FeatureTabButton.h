#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

class FeaturePage;
class NotificationBubble;

// A tab and its page. The panel with the tabs listens to their buttons, and knows which one is selected.
class FeatureTabButton : public Engine::Component {
public:
    void Setup(FeaturePage* page);  // the tab is then not selected
    void SetSelected(bool selected);

    void OnCreated() override;

    Engine::Ref<Engine::Button> Button;
    Engine::OptionalRef<Engine::SceneObject> SelectedObject;
    Engine::OptionalRef<FeaturePage> Page;
    Engine::OptionalRef<Slots::NotificationBubble> NotificationBubble;
    Engine::OptionalRef<Engine::Label> Label;

private:
    void SetSelectedInternal(bool selected);

    AUTHORED(FeatureTabButton, Button, SelectedObject, Page, NotificationBubble, Label)
};

}  // namespace Slots
