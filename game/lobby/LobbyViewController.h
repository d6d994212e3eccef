#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/ui/RecyclingList.h"
#include "game/lobby/LobbyScreen.h"
#include "game/lobby/tiles/TileBundles.h"

namespace Engine {
class Button;
class Picture;
}  // namespace Engine

namespace Slots {

class CollectCoinsController;
class LobbyPanelController;
class LobbyTileBanner;
class LobbyTileController;
class MachineLoadingHelper;
enum class TopBannerType;
struct LobbyMachinePanelData;
struct LobbyMachineTileInfo;
struct MachineProfile;

// This is not the lobby, but the Old Quay: an older one in a single scene, with a panel for the hourly coins.
// A sign in the lobby leads here. When the game starts or the player leaves a machine, the lobby opens, whose
// machines `LobbyTileScrollController` shows.
class LobbyViewController : public LobbyScreen, public Engine::IListSource {
public:
    static Engine::Ref<LobbyViewController> Instance();  // null while the old quay is not open

    // ---- Opening and leaving: LobbyViewController.cpp ----

    void OnCreated() override;
    void OnFrame() override;
    void HandleStartUpPromptQueue();
    Engine::Routine WaitForFinishedOnboarding();  // then greets the new player with flying coins
    void EnableLobby(bool active);                // disabled while the gifts cover the screen

    // Loads the scenes while the screen is covered.
    void LoadScenes(std::vector<std::string> sceneNames) override;
    void GoToTileLobby();
    void FavoritesTogglePressed();
    // True while a machine is being opened.
    bool PreparingToLeaveScene() const { return _preparingToLeaveScene; }
    bool IsLeaving() const { return leavingScene; }

    // ---- Coins ----

    Engine::Ref<Slots::CollectCoinsController> CollectCoinsController;
    bool AnimatingCoins() const;
    void EarnCollectionTimerCoins();  // call this when the coins have been requested

    void StartV4VCClicked(std::int64_t coins);  // called by a promotion

    // ---- The machines: LobbyViewControllerTiles.cpp ----

    void RefreshMachineTiles();
    Engine::Routine ShowMachinesAnew();  // when one has opened or closed by itself
    int GetNumberOfCells(Engine::RecyclingList&) override { return int(scrollData.size()); }
    float GetCellViewSize(Engine::RecyclingList& list, int dataIndex) override;
    Engine::CellView* GetCellView(Engine::RecyclingList& list, int dataIndex, int cellIndex) override;

    int DataIndexForMachineName(const std::string& machineName) const;  // -1 if the machine has no tile
    LobbyTileController* TileOf(const std::string& machineName) const;  // null if the tile is not visible
    void ScrollToMachine(const std::string& machineName, bool animate, std::function<void()> finished = {});
    void ScrollToMachineAndPlay(const std::string& machineName);

    void MachineIconPressed(const LobbyMachineTileInfo& tileInfo, bool isDownloading);
    void HandleMachineDownloaded(const std::string& machineName);  // starts the download of the machine
    void FinishedDownloading(bool error, const std::string& machineId);

    // Used by the tiles. Lends a banner until it is returned with `Park`. Null if there is no banner of this
    // type.
    LobbyTileBanner* GetCacheLobbyTileBanner(TopBannerType type);
    void Park(LobbyTileBanner& banner);
    std::shared_ptr<Engine::Picture> normalTileFrame, lockedTileFrame;
    TileBundles LoadedTileBundles;
    Engine::Ref<MachineLoadingHelper> Loader;

private:
    Engine::Routine Enter();
    void Initialize();
    void ShowChallengeToasts() const;
    Engine::Routine BlockTouches(float seconds);
    Engine::Routine WaitForCollectLobbyCoins();

    std::vector<LobbyTileController*> VisibleLobbyTileControllers() const;
    void ScrollToStartingMachine();
    void PlayMachine(const std::string& machineName);
    void StartMachine(const std::string& machineName);
    Engine::Routine EndDownload(bool error, std::string machineId);
    Engine::Routine LoadMachineScene(std::string machineName);

    Engine::Ref<TopBarController> _topBarTemplate;
    Engine::Ref<Engine::RecyclingList> NormalMachineScrollView;
    Engine::Ref<LobbyPanelController> tallLobbyPanelController, singleLobbyPanelController;
    std::vector<Engine::Ref<LobbyTileBanner>> _banners;  // the templates, ordered by type
    Engine::Ref<Engine::SceneObject> recycledLobbyTileBanner;
    std::vector<Engine::Ref<Engine::SceneObject>> LobbyObjects;
    Engine::Ref<Engine::SceneObject> _touchBlocker, FavoritesToggle, _favoritesMark, _noFavorites;
    AUTHORED(LobbyViewController, _topBarTemplate, Loader, CollectCoinsController, NormalMachineScrollView,
             tallLobbyPanelController, singleLobbyPanelController, _banners, recycledLobbyTileBanner,
             normalTileFrame, lockedTileFrame, LobbyObjects, _touchBlocker, FavoritesToggle, _favoritesMark,
             _noFavorites, GoToTileLobby, FavoritesTogglePressed, StartV4VCClicked)

    std::map<std::string, std::shared_ptr<MachineProfile>> _profiles;
    std::vector<std::shared_ptr<LobbyMachinePanelData>> scrollData;
    std::map<TopBannerType, std::vector<Engine::Ref<LobbyTileBanner>>> bannerCache;
    bool _isInitialized = false, _lobbyEnabled = false, leavingScene = false, _preparingToLeaveScene = false;
    std::optional<bool> waitingForFinishedOnboarding;  // empty until the backend has answered
    bool _isTogglingFavorites = false;
};

}  // namespace Slots
