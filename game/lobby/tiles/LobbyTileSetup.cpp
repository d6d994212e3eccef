/*
 * Fills a reusable list cell with the pictures, decorations and player count of one machine.
 * Initialize clears the former machine, stores the new one and starts a routine, at once if the
 * cell is active, otherwise in OnEnabled. The routine waits for the bundles before it shows
 * anything from them, and OnFrame then removes the spinner. _initializeOnEnable tells that this
 * work is outstanding, _isBundleLoaded that the bundles have arrived. Reset stops the routine
 * before it clears the cell.
 */
#include "game/lobby/tiles/LobbyTileSetup.h"

#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/core/content/BundleManager.h"
#include "game/core/content/BundlesReady.h"
#include "game/core/objects/ObjectTools.h"
#include "game/core/text/ShortTexts.h"
#include "game/lobby/favorites/LobbyFavoriteDisplay.h"
#include "game/lobby/tiles/LastMachineCheck.h"
#include "game/lobby/tiles/LobbyTile.h"
#include "game/lobby/tiles/LobbyTileVisible.h"
#include "game/lobby/tiles/TileDecorations.h"
#include "game/state/GameConfigs.h"
#include "game/state/GameState.h"
#include "game/state/machines/FavoritesConfig.h"

namespace Slots {

using Engine::CellView;
using Engine::Component;
DESCRIBED(MachinePopulation, Component);
DESCRIBED(LobbyTileSetup, CellView);

void MachinePopulation::SetMachinePopulation(std::int64_t population) {
    // A negative number is raised to 0 first, because the conversion to an unsigned type would
    // turn it into a huge one.
    _machinePopulationText->SetText(
        GameUtils::AbbreviateValue(std::uint64_t(std::max<std::int64_t>(population, 0)), 10000));
    _parentMachinePopulation->SetActive(true);
}

void LobbyTileSetup::Initialize(LobbyTileInformation tileInformation,
                                std::vector<std::string> assetBundleNames) {
    // Has to come first: it stops a routine that still works for the former machine and would
    // otherwise continue with the new bundle names.
    Reset();
    _assetBundleNames = std::move(assetBundleNames);
    _lobbyImageMesh->Host().SetActive(false);
    if (_loadingSpinner) _loadingSpinner->SetActive(true);
    _lobbyTile->SetTileInformation(std::move(tileInformation));
    _lobbyTile->Host().SetActive(true);
    if (_favoriteDisplay) _favoriteDisplay->Host().SetActive(AreFavoritesOpen());
    if (_favoriteDisplay) _favoriteDisplay->Initialize();

    // Set only when all data is stored. If the cell is inactive now, the flag remains, and
    // OnEnabled starts the routine later.
    _initializeOnEnable = true;
    if (IsActiveAndEnabled()) OnEnabled();
}

// The routine of a tile ends when the tile is disabled, so it has to be started again.
void LobbyTileSetup::OnEnabled() {
    if (!_initializeOnEnable) return;
    // Prevents two routines from running at once, which would hang up the decorations twice.
    _initializing.Stop();
    _initializing = StartRoutine(InitializeOnAwake());
}

Engine::Routine LobbyTileSetup::InitializeOnAwake() {
    co_await BundlesReady(_assetBundleNames);
    _isBundleLoaded = true;
    // Cleared only after the wait, so a tile that is disabled while loading starts again when it
    // is enabled. A finished tile does not build its decorations a second time.
    _initializeOnEnable = false;

    const LobbyTileInformation& tile = _lobbyTile->TileInformation();
    Host().SetName(tile.MachineId + (tile.Unlocked ? "_Unlocked_Tile" : "_Locked_Tile"));
    ShowPictures();
    // Fires the events for the last played machine, so it runs anew for each machine that the cell
    // shows.
    if (_lastMachineCheck) _lastMachineCheck->SetMachineId(tile.MachineId);
    HangUpDecorations();

    const GSMachineEnteredConfig* entered = TheGameState().GetGSMachineEnteredConfig();
    if (_machinePopulation && entered && entered->enabled)
        _machinePopulation->SetMachinePopulation(tile.MachinePopulation);
    else if (_machinePopulation)
        _machinePopulation->Hide();

    // Stays until the next Reset, which restores the default colour for the machine that follows.
    if (tile.IsComingSoon()) SetTint(GameUtils::DisabledColor);
}

// The loading spinner is shown until the picture can be drawn.
void LobbyTileSetup::OnFrame() {
    if (!_isBundleLoaded || !_loadingSpinner || !_loadingSpinner->IsActive()) return;
    const auto& picture = _lobbyImageMesh->Picture();
    // A missing picture ends the waiting too, since ShowPictures has run by now and none will
    // follow. The image object then stays hidden.
    if (!picture || picture->IsReady()) _loadingSpinner->SetActive(false);
}

// The pictures of all machines have the same names, so only the machine's own bundles are searched.
void LobbyTileSetup::ShowPictures() {
    const LobbyTileInformation& tile = _lobbyTile->TileInformation();
    const auto find = [&](std::size_t bundle, const char* name) {
        // For a machine "abc" this looks for "abc/Lobby/TallTile", for example. The index must
        // exist in the list of bundles, because at() throws otherwise.
        return BundleManager::Instance()->LoadAsset<Engine::Picture>(
            _assetBundleNames.at(bundle), tile.MachineId + "/Lobby/" + name, false);
    };
    // `Unlocked` does not decide this, because an open machine may share its column with a locked one.
    const bool isTall = _assetBundleNames.size() > 1;
    // More than one bundle means a tall tile, with the picture in the first and the title in the
    // second. A short tile has only the first, so its title is not looked up.
    if (const auto picture = find(0, isTall ? "TallTile" : "ShortTile")) {
        _lobbyImageMesh->SetPicture(picture);
        _lobbyImageMesh->Host().SetActive(true);
    }
    if (isTall && _lobbyTitle) _lobbyTitle->SetPicture(find(1, "Title"));
}

void LobbyTileSetup::HangUpDecorations() {
    const LobbyTileInformation& tile = _lobbyTile->TileInformation();
    TileDecorations::BuildSticker(tile, _stickerParent);
    TileDecorations::BuildBanner(tile, _bannerParent);
    TileDecorations::BuildTicker(tile, _tickerParent);
    TileDecorations::BuildFooter(_footerParent);
}

void LobbyTileSetup::TakeDownDecorations() {
    // Destroys all children of these parents, whoever has added them, so nothing permanent may be
    // placed there.
    for (const auto& parent : {_bannerParent, _footerParent, _stickerParent, _tickerParent})
        if (parent)
            for (const auto& decoration : parent->Children()) Engine::Destroy(decoration.get());
}

void LobbyTileSetup::SetTint(Engine::Color color) {
    _lobbyImageMesh->SetColor(color);
    if (_lobbyTitle) _lobbyTitle->SetColor(color);
}

void LobbyTileSetup::Reset() {
    // Comes before the cleaning, so that the routine cannot add pictures or decorations
    // afterwards.
    _initializing.Stop();
    _initializeOnEnable = _isBundleLoaded = false;
    SetTint({});
    if (_favoriteDisplay) {
        _favoriteDisplay->SetIsFavoriteTile(false);
        _favoriteDisplay->ResetFavoriteAnimations(false);
    }
    // Lets go of the former machine's pictures, so a reused cell cannot show them while the next
    // bundles load.
    _lobbyImageMesh->SetPicture(nullptr);
    if (_lobbyTitle) _lobbyTitle->SetPicture(nullptr);
    TakeDownDecorations();
}

}  // namespace Slots
