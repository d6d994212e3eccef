#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/animation/Curve.h"
#include "engine/ui/CellView.h"
#include "game/state/machines/MachineProfile.h"

namespace Engine {
class Animator;
class Button;
class CanvasGroup;
class Image;
class Label;
}  // namespace Engine

namespace Slots {

class JackpotTicker;
class LobbyTileBanner;
class LobbyViewController;

enum class IconState { Normal, ComingSoon, Empty };
enum class LobbyTileType { Top, Bottom, Tall };

struct LobbyMachineTileInfo {
    std::shared_ptr<MachineProfile> machine;  // null for an empty tile
    IconState iconState = IconState::Empty;
    LobbyTileType lobbyTileType = LobbyTileType::Tall;
};

// A column of the old quay's list: a tall tile, or two short ones above each other.
struct LobbyMachinePanelData {
    bool isTall() const { return tallTile.has_value(); }
    const LobbyMachineTileInfo& GetLobbyMachineTileInfo(bool top) const {
        return tallTile ? *tallTile : top ? *topTile : *bottomTile;
    }

    std::optional<LobbyMachineTileInfo> tallTile, topTile, bottomTile;
};

// The picture and the title of a machine on its tile.
class LobbyMachineTileIcon : public Engine::Component {
public:
    void EnableAnimator(bool enable);  // shows the highlight of the tutorial
    void OnCreated() override { EnableAnimator(false); }

    Engine::Ref<Engine::Image> iconImage, titleImage;  // the same object if the picture contains the title
    Engine::OptionalRef<Engine::Animator> Animator;
    AUTHORED(LobbyMachineTileIcon, iconImage, titleImage, Animator)
};

// The tile of a machine on the old quay. A tap opens the machine, and holding the tile makes it a favourite.
class LobbyTileController : public Engine::Component {
public:
    // A level that no player reaches, for machines that are opened with keys.
    static constexpr int kOpensByKey = 1000;

    void SetData(LobbyViewController& view, LobbyMachineTileInfo tileInfo);
    void Refresh();
    bool HasMachine(const std::string& machineName) const;

    void StartDownloading();
    void StopDownloading();
    bool IsDownloading() const { return _download.IsRunning(); }
    void FinishedDownloading(bool error);

    void ShowLockedAnimation();  // shows what opens the machine; a call while this is shown hides it
    void StopLockedAnimation();

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override { StopLockedAnimation(); }

private:
    void ShowLock(const MachineProfile& machine);
    void ShowBanner(const MachineProfile& machine);
    void ShowJackpot(const MachineProfile& machine);
    Engine::Routine ShowArtwork();
    Engine::Routine ShowDownload();
    Engine::Routine AnimateLock(bool isShownFirst);
    Engine::Routine FadeLock(float from, float to);
    void SetLockedAlpha(float alpha);
    void Pressed();
    void CheckFavoriteHold();

    Engine::Ref<Engine::Button> iconButton;
    Engine::Ref<Engine::Image> tileFrame, downloadFill;
    Engine::Ref<Engine::Label> unlockLevelText, downloadProgressText, _lockedText;
    Engine::Ref<Engine::CanvasGroup> lockedMessage;
    Engine::Ref<Engine::SceneObject> lockedBadge, lockedPanel, _keyIcon, ComingSoonBanner, NewBanner,
        LastPlayedBanner, FavoritesIcon, downloadProgressPanel, downloadFinishedParticles, ProgressivePanel,
        _bannerParent, _downloadBadge;  // the badge tells that the last download has failed
    std::vector<Engine::Ref<Engine::SceneObject>> PremiumObjects;
    Engine::Ref<LobbyMachineTileIcon> lobbyMachineTileIcon;
    Engine::Ref<JackpotTicker> _jackpotTicker;  // the template of the ticker
    Engine::Curve lockedAnimationCurve = Engine::Curve::Linear();
    float lockedAnimationDuration = 1, waitForLockedAnimation = 5;  // seconds
    AUTHORED(LobbyTileController, iconButton, tileFrame, downloadFill, unlockLevelText, downloadProgressText,
             _lockedText, lockedMessage, lockedBadge, lockedPanel, _keyIcon, ComingSoonBanner, NewBanner,
             LastPlayedBanner, FavoritesIcon, downloadProgressPanel, downloadFinishedParticles,
             ProgressivePanel, _bannerParent, _downloadBadge, PremiumObjects, lobbyMachineTileIcon,
             _jackpotTicker, lockedAnimationCurve, lockedAnimationDuration, waitForLockedAnimation)

    Engine::Ref<LobbyViewController> lobbyViewController;
    LobbyMachineTileInfo lobbyMachineTileInfo;
    Engine::Ref<LobbyTileBanner> lobbyTileBanner;
    Engine::RoutineHandle _artwork, _download, _lock;
    std::optional<float> _heldFor;  // in seconds; empty while no finger touches the tile
    // True if the current touch has changed the favourite; it then does not open the machine.
    bool _hasToggledFavorite = false;
};

// A cell of the list, with the tiles of a column.
class LobbyPanelController : public Engine::CellView {
public:
    void SetData(LobbyViewController& view, const LobbyMachinePanelData& data);

private:
    Engine::OptionalRef<LobbyTileController> tallTile, topTile, bottomTile;
    AUTHORED(LobbyPanelController, tallTile, topTile, bottomTile)
};

}  // namespace Slots
