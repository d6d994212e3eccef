#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class RendererComponent;
}

namespace Slots {

// Keeps an effect in a dialog at its place in the drawing order, even if something else changes it.
class OverrideSortOrder : public Engine::Component {
public:
    void OnStarted() override;
    void OnFrame() override;

private:
    int sortOrder = 0;
    std::string layer = "Default";
    Engine::Ref<Engine::RendererComponent> _renderer;

    AUTHORED(OverrideSortOrder, sortOrder, layer)
};

}  // namespace Slots
