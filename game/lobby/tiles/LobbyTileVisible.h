#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class CanvasGroup;
}

namespace Slots {

// Hides a tile, and makes it deaf, while the scroll view above it has carried it off the screen. It is for
// rows that keep all their tiles: the recycling strip has none that cannot be seen.
class LobbyTileVisible : public Engine::Component {
public:
    void CheckForVisibility();

    void OnStarted() override;

private:
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    AUTHORED(LobbyTileVisible, _canvasGroup, CheckForVisibility)
};

}  // namespace Slots
