#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class CanvasGroup;
}

namespace Slots {

// Hides a tile and disables its input while it is scrolled out of the screen. Only for rows that keep all
// their tiles: the recycling strip has no invisible ones.
class LobbyTileVisible : public Engine::Component {
public:
    void CheckForVisibility();

    void OnStarted() override;

private:
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    AUTHORED(LobbyTileVisible, _canvasGroup, CheckForVisibility)
};

}  // namespace Slots
