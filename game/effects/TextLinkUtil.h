#pragma once

#include "engine/input/PointerEvents.h"
#include "engine/scene/Component.h"

namespace Slots {

// Beside a label: a tap on one of its links opens that address, if it is one of the web or of mail.
class TextLinkUtil : public Engine::Component, public Engine::IPointerHandler {
public:
    void OnPointerClick(const Engine::PointerEvent& event) override;
};

}  // namespace Slots
