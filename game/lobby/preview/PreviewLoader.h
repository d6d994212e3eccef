#pragma once

#include "engine/scene/Component.h"

namespace Slots {

class LobbyTile;
class MachineComingSoonController;
class PreviewWindowController;

// Opens the window of a machine when its tile is pressed, or the announcement if the machine is not open yet.
class PreviewLoader : public Engine::Component {
public:
    void ShowPreviewWindow();

private:
    Engine::Ref<PreviewWindowController> _previewWindow;
    Engine::Ref<MachineComingSoonController> _comingSoonWindow;
    Engine::Ref<LobbyTile> _lobbyTile;
    // True if the machine is open, so that the window serves as its loading screen.
    bool _isLoadingPreviewWindow = false;
    AUTHORED(PreviewLoader, _previewWindow, _comingSoonWindow, _lobbyTile, _isLoadingPreviewWindow,
             ShowPreviewWindow)
};

}  // namespace Slots
