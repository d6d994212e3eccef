#pragma once

#include "engine/input/PointerEvents.h"
#include "engine/scene/Component.h"

namespace Slots {

// Opens the links in the label on the same object when the player taps them. Only web and mail addresses are
// opened.
class TextLinkUtil : public Engine::Component, public Engine::IPointerHandler {
public:
    void OnPointerClick(const Engine::PointerEvent& event) override;
};

}  // namespace Slots
