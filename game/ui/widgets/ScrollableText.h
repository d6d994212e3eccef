#pragma once

#include <string>

#include "engine/object/Routine.h"
#include "engine/ui/Label.h"

namespace Slots {

// A long text that scrolls. Its container is always as high as the text.
class ScrollableText : public Engine::Component {
public:
    void SetText(std::string text);
    void SetScrollPanelSize(bool delay);  // call this if the text was changed in another way

    void OnEnabled() override { SetScrollPanelSize(true); }

private:
    Engine::Routine DelayThenSetScrollPanelSize();
    void SetContainerSize();

    Engine::Ref<Engine::Label> _text;
    Engine::Ref<Engine::SceneObject> _textContainer;
    AUTHORED(ScrollableText, _text, _textContainer, SetText)
};

}  // namespace Slots
