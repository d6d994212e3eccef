#include "game/ui/widgets/ScrollableText.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;

DESCRIBED(ScrollableText, Component);

void ScrollableText::SetText(std::string text) {
    _text->SetText(std::move(text));
    SetContainerSize();
}

void ScrollableText::SetScrollPanelSize(bool delay) {
    if (delay)
        StartRoutine(DelayThenSetScrollPanelSize());
    else
        SetContainerSize();
}

// Waits, because the width of the text is not known while the screen around it is being laid out.
Engine::Routine ScrollableText::DelayThenSetScrollPanelSize() {
    co_await Engine::Seconds(0.1);
    SetContainerSize();
}

void ScrollableText::SetContainerSize() { _textContainer->place.size.y = _text->PreferredHeight(); }

}  // namespace Slots
