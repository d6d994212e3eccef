#pragma once

#include "engine/scene/Component.h"

namespace Slots {

class LobbyTile;
class MachineComingSoonController;
class PreviewWindowController;

// What happens when a tile is touched: the machine's window opens, or the one that promises it.
class PreviewLoader : public Engine::Component {
public:
    void ShowPreviewWindow();

private:
    Engine::Ref<PreviewWindowController> _previewWindow;
    Engine::Ref<MachineComingSoonController> _comingSoonWindow;
    Engine::Ref<LobbyTile> _lobbyTile;
    bool _isLoadingPreviewWindow = false;  // the machine is open: the window is its loading screen
    AUTHORED(PreviewLoader, _previewWindow, _comingSoonWindow, _lobbyTile, _isLoadingPreviewWindow,
             ShowPreviewWindow)
};

}  // namespace Slots
