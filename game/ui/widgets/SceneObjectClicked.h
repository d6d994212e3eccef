#pragma once

#include "engine/input/PointerEvents.h"
#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

// Makes a text or a picture clickable, although it is no button.
class SceneObjectClicked : public Engine::Component, public Engine::IPointerHandler {
public:
    Engine::Event<> Clicked;

    bool TakesTouches() const override { return true; }
    void OnPointerClick(const Engine::PointerEvent&) override { Clicked(); }

private:
    AUTHORED(SceneObjectClicked, Clicked)
};

}  // namespace Slots
