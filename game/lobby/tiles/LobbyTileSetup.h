#pragma once

#include <string>
#include <vector>

#include "engine/ui/CellView.h"
#include "engine/ui/Image.h"
#include "game/lobby/tiles/LobbyTileInformation.h"

namespace Engine {
class Label;
}

namespace Slots {

class LastMachineCheck;
class LobbyFavoriteDisplay;
class LobbyTile;
class LobbyTileVisible;

// Shows how many players are in a machine.
class MachinePopulation : public Engine::Component {
public:
    void SetMachinePopulation(std::int64_t population);
    void Hide() { _parentMachinePopulation->SetActive(false); }

private:
    Engine::Ref<Engine::SceneObject> _parentMachinePopulation;
    Engine::Ref<Engine::Label> _machinePopulationText;
    AUTHORED(MachinePopulation, _parentMachinePopulation, _machinePopulationText)
};

// A tile of the lobby's strip. It is reused for different machines: for each it loads the pictures from the
// machine's bundles, and adds the machine's decorations.
class LobbyTileSetup : public Engine::CellView {
public:
    // `assetBundleNames` are the bundles of a tall or of a short tile: see `TileBundles`.
    void Initialize(LobbyTileInformation tileInformation, std::vector<std::string> assetBundleNames);
    void Reset();  // also releases the pictures

    // True when loading has ended, even if a part has failed.
    bool IsBundleLoaded() const { return _isBundleLoaded; }
    LobbyTile* Tile() const { return _lobbyTile; }
    Engine::Image* LobbyImageMesh() const { return _lobbyImageMesh; }
    Engine::Ref<Engine::Image> LobbyTitle() const { return _lobbyTitle; }
    Engine::Ref<Engine::SceneObject> BannerParent() const { return _bannerParent; }
    Engine::Ref<Engine::SceneObject> StickerParent() const { return _stickerParent; }
    Engine::Ref<Engine::SceneObject> TickerParent() const { return _tickerParent; }
    Engine::Ref<Engine::SceneObject> FooterParent() const { return _footerParent; }
    Engine::Ref<LobbyTileVisible> TileVisible() const { return _lobbyTileVisible; }
    Engine::Ref<LastMachineCheck> MachineCheck() const { return _lastMachineCheck; }
    Engine::Ref<Slots::MachinePopulation> MachinePopulation() const { return _machinePopulation; }

    void OnEnabled() override;
    void OnFrame() override;

private:
    Engine::Routine InitializeOnAwake();
    void ShowPictures();
    void HangUpDecorations();
    void TakeDownDecorations();
    void SetTint(Engine::Color color);

    Engine::Ref<LobbyTile> _lobbyTile;
    Engine::Ref<Engine::Image> _lobbyImageMesh;
    Engine::OptionalRef<Engine::Image> _lobbyTitle;
    Engine::OptionalRef<Engine::SceneObject> _loadingSpinner;
    Engine::OptionalRef<Engine::SceneObject> _bannerParent, _stickerParent, _tickerParent, _footerParent;
    Engine::OptionalRef<LobbyFavoriteDisplay> _favoriteDisplay;
    Engine::OptionalRef<LastMachineCheck> _lastMachineCheck;
    Engine::OptionalRef<LobbyTileVisible> _lobbyTileVisible;  // not used in the recycling strip
    Engine::OptionalRef<Slots::MachinePopulation> _machinePopulation;
    AUTHORED(LobbyTileSetup, _lobbyTile, _lobbyImageMesh, _lobbyTitle, _loadingSpinner, _bannerParent,
             _stickerParent, _tickerParent, _footerParent, _favoriteDisplay, _lastMachineCheck,
             _lobbyTileVisible, _machinePopulation)

    std::vector<std::string> _assetBundleNames;
    bool _isBundleLoaded = false;
    bool _initializeOnEnable = false;  // true if the tile still has to be set up
    Engine::RoutineHandle _initializing;
};

}  // namespace Slots
