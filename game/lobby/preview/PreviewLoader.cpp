/*
 * Turns a press on a lobby tile into one of two windows, each copied from an authored original. A
 * machine that is coming soon gets the announcement, and any other gets the preview window.
 */
#include "game/lobby/preview/PreviewLoader.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/lobby/preview/MachineComingSoonController.h"
#include "game/lobby/preview/PreviewWindowController.h"
#include "game/lobby/tiles/LobbyTile.h"
#include "game/lobby/tiles/LobbyTileSetup.h"

namespace Slots {

using Engine::Component;
DESCRIBED(PreviewLoader, Component);

void PreviewLoader::ShowPreviewWindow() {
    // Prevents two windows if two tiles are pressed at the same time.
    static Engine::Ref<Engine::SceneObject> open;
    // The reference is static, so all loaders share it and a press on one tile also blocks the
    // others.
    if (open || !GetInParents<LobbyTileSetup>()->IsBundleLoaded()) return;

    const LobbyTileInformation& tile = _lobbyTile->TileInformation();
    if (tile.IsComingSoon()) {
        MachineComingSoonController& window = Engine::Content::Copy(*_comingSoonWindow);
        window.Show(tile);
        open = &window.Host();
        return;
    }
    PreviewWindowController& window = Engine::Content::Copy(*_previewWindow);
    open = &window.Host();
    // Tile and mode must be set before Initialize starts, because it reads both.
    window.SetLobbyTile(_lobbyTile);
    window.SetIsLoadingPreviewWindow(_isLoadingPreviewWindow);
    window.StartRoutine(window.Initialize(tile.MachineId, tile.Unlocked && !_isLoadingPreviewWindow));
}

}  // namespace Slots
