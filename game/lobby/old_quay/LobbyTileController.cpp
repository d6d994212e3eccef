/*
 * Fills the tiles of the old quay's list and reacts to touches on them. A cell hands each of its
 * tiles the view and a machine, and Refresh then clears what the former machine left behind and
 * builds the new display. Three routines run beside it, for the artwork, the download bar and the
 * lock message; each has a handle, so that a refresh can stop it. OnFrame updates the banner's
 * time and measures how long the tile is held. A tile needs SetData before Refresh, because nearly
 * everything it shows comes from the view or the machine.
 */
#include "game/lobby/old_quay/LobbyTileController.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/backend/events/GSFavoritesUtils.h"
#include "game/core/content/BundleManager.h"
#include "game/core/content/BundlesReady.h"
#include "game/core/objects/ObjectTools.h"
#include "game/core/text/Format.h"
#include "game/lobby/LobbyViewController.h"
#include "game/lobby/MachineLoadingHelper.h"
#include "game/lobby/tiles/JackpotTicker.h"
#include "game/lobby/tiles/LobbyTileBanner.h"
#include "game/state/GameState.h"
#include "game/state/machines/FavoritesConfig.h"
#include "game/state/machines/HowItOpens.h"
#include "game/state/player/FTUEManager.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/SlotsUtils.h"

namespace Slots {

DESCRIBED(LobbyMachineTileIcon, Engine::Component);
DESCRIBED(LobbyTileController, Engine::Component);
DESCRIBED(LobbyPanelController, Engine::CellView);

void LobbyPanelController::SetData(LobbyViewController& view, const LobbyMachinePanelData& data) {
    // Only the bottom tile asks with false. In a column with A above B, the top tile gets A and
    // the bottom tile B; in a tall column the argument does not matter. A cell without a bottom
    // tile works too, since its other tiles differ from null.
    for (const auto& tile : {tallTile, topTile, bottomTile})
        if (tile) tile->SetData(view, data.GetLobbyMachineTileInfo(tile.Get() != bottomTile.Get()));
}

void LobbyMachineTileIcon::EnableAnimator(bool enable) {
    if (Animator) Animator->SetEnabled(enable);
}

// ---- Display ----

void LobbyTileController::OnCreated() { iconButton->OnClick().Add(this, &LobbyTileController::Pressed); }

// Starts the routine again, because it ends whenever the tile is disabled.
void LobbyTileController::OnEnabled() {
    // The tile can be enabled before it has any data. There is no view to load from then, and the
    // first Refresh starts the routine instead.
    if (lobbyViewController) _artwork = StartRoutine(ShowArtwork());
}

void LobbyTileController::SetData(LobbyViewController& view, LobbyMachineTileInfo tileInfo) {
    lobbyViewController = &view;
    lobbyMachineTileInfo = std::move(tileInfo);
    Refresh();
}

bool LobbyTileController::HasMachine(const std::string& machineName) const {
    return lobbyMachineTileInfo.machine &&
           SlotsUtils::ConfigEquals(lobbyMachineTileInfo.machine->name, machineName);
}

void LobbyTileController::Refresh() {
    // The banner is borrowed from the view's cache and goes back before another is fetched. The
    // member is emptied in the same step, so no banner is parked twice. This and the stops below
    // come before the exit for empty tiles, which must also lose the old machine's display.
    if (lobbyTileBanner) lobbyViewController->Park(*std::exchange(lobbyTileBanner, nullptr));
    StopLockedAnimation();
    StopDownloading();
    _artwork.Stop();
    iconButton->Host().SetActive(lobbyMachineTileInfo.iconState != IconState::Empty);
    if (lobbyMachineTileInfo.iconState == IconState::Empty) return;

    // An empty tile has a null machine, so this line relies on the return above. Any other icon
    // state must come with a machine.
    const MachineProfile& machine = *lobbyMachineTileInfo.machine;
    ShowLock(machine);
    ShowJackpot(machine);
    if (lobbyMachineTileInfo.lobbyTileType != LobbyTileType::Bottom) ShowBanner(machine);
    for (const auto& object : PremiumObjects) object->SetActive(machine.isPremium);
    NewBanner->SetActive(machine.IsNew);

    const auto state = SlotsGSPlayerState::CurPlayerState->GetMachineState(machine.name);
    FavoritesIcon->SetActive(AreFavoritesOpen() && state && state->IsFavorite);
    LastPlayedBanner->SetActive(AreFavoritesOpen() && machine.name == TheGameState().lastMachinePlayed);

    const std::string funnel = FTUEManager::Instance().FunnelMachineId();
    // Without a tutorial machine, all tiles except premium ones can be pressed. If the tutorial
    // leads to "m1", only the tile of "m1" can be, and the next line highlights it.
    iconButton->SetInteractable(!machine.isPremium && (funnel.empty() || funnel == machine.name));
    lobbyMachineTileIcon->EnableAnimator(funnel == machine.name);
    // Hidden until the artwork is found, so the former machine's picture is not seen under the new
    // name. An inactive tile starts no routine here; OnEnabled does it later.
    lobbyMachineTileIcon->Host().SetActive(false);
    if (Host().IsActiveInHierarchy()) _artwork = StartRoutine(ShowArtwork());
}

// Empty if the lobby's data does not know the machine; callers then do without a ticker or an
// opening day.
static std::optional<LobbyTileInformation> TileInLobby(const MachineProfile& machine) {
    const auto information =
        ExternalDataRepository::Instance().LobbyInformation().GetMachineInformation(machine.name);
    return information ? std::optional(LobbyTileInformation::Of(*information)) : std::nullopt;
}

void LobbyTileController::ShowLock(const MachineProfile& machine) {
    // A machine that is coming soon or premium does not count as locked, even if it cannot be
    // played.
    const bool isLocked = !machine.isComingSoon && !machine.isPremium && !machine.CanPlay();
    const bool needsKey = machine.unlockLevel == kOpensByKey;
    tileFrame->SetOverridePicture(isLocked || machine.isComingSoon ? lobbyViewController->lockedTileFrame
                                                                   : lobbyViewController->normalTileFrame);
    ComingSoonBanner->SetActive(machine.isComingSoon);
    lockedPanel->SetActive(isLocked);
    lockedBadge->SetActive(FTUEManager::Instance().FunnelMachineId().empty());
    _keyIcon->SetActive(needsKey);
    // A machine with unlock level 25 shows "25". With level 1000, which is kOpensByKey, the number
    // stays empty and the key icon is shown instead.
    unlockLevelText->SetText(needsKey ? "" : ToText(machine.unlockLevel, "n0"));
    const auto tile = TileInLobby(machine);
    for (const auto& image : {lobbyMachineTileIcon->iconImage, lobbyMachineTileIcon->titleImage})
        image->SetColor(tile && tile->IsComingSoon() ? GameUtils::DisabledColor : GameUtils::EnabledColor);
    // A day is named only for a promised machine whose moment is known, as in "Opens on Friday".
    // Otherwise the text says how the machine opens, and a key cost above zero adds the place.
    const auto opens = tile && tile->IsPromised() ? tile->BannerMoment() : std::nullopt;
    _lockedText->SetText(opens ? Format("Opens on {0:dddd}", ToLocal(*opens))
                               : HowItOpens(machine) + (machine.keyCost > 0 ? " on the new quay" : ""));
}

void LobbyTileController::ShowBanner(const MachineProfile& machine) {
    const TopBannerType type = machine.GetTopBannerType();
    // No banner is shown for the tutorial's machine, for an unlocked machine without a valid
    // expiration, or for a text banner without text.
    if (machine.name == FTUEManager::Instance().FunnelMachineId() ||
        (type == TopBannerType::Unlocked && !machine.HasValidExpiration()) ||
        (type == TopBannerType::Text && machine.topBannerText.empty()))
        return;
    lobbyTileBanner = lobbyViewController->GetCacheLobbyTileBanner(type);
    if (!lobbyTileBanner) return;
    if (auto* withText = dynamic_cast<TextLobbyTileBanner*>(lobbyTileBanner.Get());
        withText && type == TopBannerType::Text)
        withText->Text->SetText(machine.topBannerText);
    Engine::SceneObject& banner = lobbyTileBanner->Host();
    banner.SetParent(_bannerParent, Engine::Reparent::KeepLocalPlace);
    // Must follow SetParent, because the order among siblings refers to the new parent.
    if (!lobbyTileBanner->frontOfPanel) banner.SetAsFirstSibling();
}

// Uses the ticker of the tile lobby, which also notices when the jackpot is won.
void LobbyTileController::ShowJackpot(const MachineProfile& machine) {
    // Each refresh would otherwise add another ticker. The old ones go even if the new machine has
    // no jackpot.
    for (auto* old : ProgressivePanel->GetAllInChildren<JackpotTicker>(true)) Engine::Destroy(&old->Host());
    const auto tile = TileInLobby(machine);
    if (tile && machine.IsJackpotEnabled() && machine.GetTopBannerType() == TopBannerType::GlobalJackpot)
        Engine::Content::Copy(*_jackpotTicker, ProgressivePanel).AssignLobbyTileInformation(*tile);
}

Engine::Routine LobbyTileController::ShowArtwork() {
    if (!lobbyMachineTileInfo.machine) co_return;
    const std::string name = lobbyMachineTileInfo.machine->name;
    // Refresh has stopped the download display, so a tile that gets a machine in the middle of its
    // download begins it again here.
    if (lobbyViewController->Loader->IsDownloadingMachine(name)) StartDownloading();

    const bool isTall = lobbyMachineTileInfo.lobbyTileType == LobbyTileType::Tall;
    const auto bundles = isTall ? TileBundles::OfTallTile(name) : TileBundles::OfShortTile(name);
    lobbyViewController->LoadedTileBundles.Add(bundles);
    co_await BundlesReady(bundles);
    const auto find = [&](const std::string& bundle, const char* picture) {
        return BundleManager::Instance()->LoadAsset<Engine::Picture>(bundle, name + "/Lobby/" + picture,
                                                                     false);
    };
    // For a machine "m1" the tall picture is "m1/Lobby/TallTile". It comes from the first bundle
    // and the title from the last, so a list with one bundle serves both.
    const auto picture = find(bundles.front(), isTall ? "TallTile" : "ShortTile");
    lobbyMachineTileIcon->iconImage->SetPicture(picture);
    if (isTall) lobbyMachineTileIcon->titleImage->SetPicture(find(bundles.back(), "Title"));
    lobbyMachineTileIcon->Host().SetActive(picture != nullptr);
}

void LobbyTileController::OnFrame() {
    // CheckFavoriteHold uses the machine without a test and relies on this one.
    if (!lobbyMachineTileInfo.machine) return;
    if (lobbyTileBanner) lobbyTileBanner->UpdateTimeText(*lobbyMachineTileInfo.machine);
    CheckFavoriteHold();
}

// ---- The download ----

void LobbyTileController::StartDownloading() {
    StopDownloading();
    downloadProgressPanel->SetActive(true);
    _download = StartRoutine(ShowDownload());
}

Engine::Routine LobbyTileController::ShowDownload() {
    constexpr float PROGRESS_SPEED = 0.75f;  // the part of the bar that is filled per second
    const auto machine = lobbyMachineTileInfo.machine;
    // The bar follows the highest progress seen so far, so it never runs backwards. At 0.5 with a
    // target of 0.9, a frame of 0.1 seconds moves it to 0.575, shown as 57%. Bundles that are
    // already loaded still take about 1.3 seconds to fill it. The panel stays visible after the
    // loop, until StopDownloading hides it.
    for (float shown = 0, target = 0; shown < 1;) {
        float progress = 0;
        if (BundleManager::Instance()->AreBundlesLoadedRightNow(machine->assetBundles, progress))
            progress = 1;
        target = std::max(target, progress);
        shown = std::min(shown + float(Engine::Time().delta) * PROGRESS_SPEED, target);
        downloadFill->SetFillAmount(shown);
        downloadProgressText->SetText(Format("{0}%", int(shown * 100)));
        co_await Engine::NextFrame();
    }
}

void LobbyTileController::StopDownloading() {
    _download.Stop();
    _downloadBadge->SetActive(false);
    downloadProgressPanel->SetActive(false);
    downloadFinishedParticles->SetActive(false);
}

void LobbyTileController::FinishedDownloading(bool error) {
    // Comes first because it hides both the particles and the badge, one of which is shown next.
    StopDownloading();
    downloadFinishedParticles->SetActive(!error);
    _downloadBadge->SetActive(error);
}

// ---- The lock ----

void LobbyTileController::ShowLockedAnimation() {
    // Read before the stop, which would make it false. With the default times a first call runs
    // for 7 seconds: 1 to fade in, 5 to wait and 1 to fade out. A call within that time jumps to
    // the full message and fades it out.
    const bool isShown = _lock.IsRunning();
    _lock.Stop();
    _lock = StartRoutine(AnimateLock(!isShown));
}

void LobbyTileController::StopLockedAnimation() {
    _lock.Stop();
    // A routine stopped halfway would leave the title partly faded.
    SetLockedAlpha(0);
}

Engine::Routine LobbyTileController::AnimateLock(bool isShownFirst) {
    if (isShownFirst) {
        co_await FadeLock(0, 1);
        co_await Engine::Seconds(waitForLockedAnimation);
    }
    co_await FadeLock(1, 0);
}

Engine::Routine LobbyTileController::FadeLock(float from, float to) {
    // A duration of zero skips the loop and with it the division. The line after the loop sets the
    // exact end value, which the last frame rarely hits.
    for (float elapsed = 0; elapsed < lockedAnimationDuration; elapsed += float(Engine::Time().delta)) {
        SetLockedAlpha(std::lerp(from, to, lockedAnimationCurve.Evaluate(elapsed / lockedAnimationDuration)));
        co_await Engine::NextFrame();
    }
    SetLockedAlpha(to);
}

void LobbyTileController::SetLockedAlpha(float alpha) {
    lobbyMachineTileIcon->titleImage->SetAlpha(1 - alpha);
    lockedMessage->SetAlpha(alpha);
}

// ---- Touches ----

void LobbyTileController::Pressed() {
    // Clears the mark as it reads it, so the release after a favourite hold is swallowed and the
    // next tap opens the machine.
    if (!std::exchange(_hasToggledFavorite, false))
        lobbyViewController->MachineIconPressed(lobbyMachineTileInfo, IsDownloading());
}

void LobbyTileController::CheckFavoriteHold() {
    const auto machine = lobbyMachineTileInfo.machine;
    if (!iconButton->IsPressed() || !AreFavoritesOpen() || !machine->CanPlay()) return _heldFor.reset();
    // The first frame of a touch clears a mark that an earlier hold left without a click. The
    // release does not clear it, since Pressed still has to see it.
    if (!_heldFor) _hasToggledFavorite = false;
    _heldFor = _heldFor.value_or(0) + float(Engine::Time().delta);
    // The mark is set only once the time is reached, because the second test is skipped before.
    // With a hold time of 1 second, 0.98 returns, 1.01 sets the mark and goes on, and later frames
    // return, so one hold sends one request.
    if (*_heldFor < TheGameState().GetFavoritesConfig()->holdTime || std::exchange(_hasToggledFavorite, true))
        return;

    GSFavoritesUtils::ToggleFavoriteMachine(
        machine->name, [view = lobbyViewController, machine](bool success, bool isFavorite) {
            if (!success) return;
            SlotsGSPlayerState::CurPlayerState->SetTempFavoriteStatus(machine->name, isFavorite);
            AudioManager::Instance()->TriggerOneShot(isFavorite ? "lobby_favorites_favorited_event"
                                                                : "lobby_favorites_unfavorited_event");
            if (auto* tile = view ? view->TileOf(machine->name) : nullptr)
                tile->FavoritesIcon->SetActive(isFavorite);
        });
}

}  // namespace Slots
