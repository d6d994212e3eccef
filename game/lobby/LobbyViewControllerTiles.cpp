/*
 * Turns the machine data into columns of tiles, hands these to the scrolling list, and carries a
 * press on a tile through to the machine's scene. `RefreshMachineTiles` fills `scrollData`, which
 * the cell callbacks and name lookups read by index, so an index holds only until the next
 * refresh. A press runs through `PlayMachine` to `StartMachine`, at once if the machine is on the
 * device and otherwise after a download that ends in `EndDownload`; `LoadMachineScene` comes last.
 * These steps share `_preparingToLeaveScene`, which makes `PlayMachine` ignore presses while it is
 * set.
 */
#include <boost/describe/enum_to_string.hpp>

#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioManager.h"
#include "game/backend/ServerErrors.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/backend/events/GSMachineUtils.h"
#include "game/core/content/BundlesReady.h"
#include "game/core/device/PerformanceDetection.h"
#include "game/core/text/Format.h"
#include "game/lobby/LobbyViewController.h"
#include "game/lobby/MachineEntry.h"
#include "game/lobby/MachineLoadingHelper.h"
#include "game/lobby/old_quay/LobbyTileController.h"
#include "game/lobby/tiles/LobbyTileBanner.h"
#include "game/lobby/tiles/LobbyTileInformation.h"
#include "game/state/GameState.h"
#include "game/state/player/FTUEManager.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

// The machines of the old quay, and how they are opened.
namespace Slots {

// Adds the player's own data to a machine's profile. Profiles are the same for all players, but this lobby
// uses nothing else.
static void ApplyLobbyInformation(MachineProfile& profile, const IMachineInformation& machine) {
    const auto tile = LobbyTileInformation::Of(machine);
    // A level of 0 stands for open. A machine with `opensAtLevel` 20 gets 0 once it is unlocked,
    // but keeps 20 while it is locked or only open early. Without such a level it gets
    // `kOpensByKey`.
    profile.unlockLevel = tile.Unlocked && !tile.IsOpenEarly() ? 0
                          : profile.opensAtLevel > 0           ? profile.opensAtLevel
                                                               : LobbyTileController::kOpensByKey;
    // The profile is kept between refreshes and `|=` never clears the mark, so it stays until the
    // profile is replaced.
    profile.IsNew |= machine.Unlocked() && machine.LastEntered() == Engine::Instant::max();
    if (profile.topBannerType.empty() && machine.JackpotTickerLobbyInformation())
        profile.topBannerType = "GlobalJackpot";
}

// ---- The list ----

// Open machines have a tall tile, the others share a column in pairs.
void LobbyViewController::RefreshMachineTiles() {
    const auto& player = *SlotsGSPlayerState::CurPlayerState;
    auto machines = ExternalDataRepository::Instance().LobbyInformation().AllMachines();
    // Low priorities come first. The stable sort keeps machines of equal priority in the order in
    // which they were delivered.
    std::ranges::stable_sort(machines, {}, &IMachineInformation::Priority);
    scrollData.clear();
    for (const auto& machine : machines) {
        // The brackets add a null entry for a machine without a profile, so a name found in
        // `_profiles` may still have no profile.
        const auto profile = _profiles[machine->MachineId()];
        if (!profile || !profile->showInLobby || (player.isFavoriteView && !machine->Favorite())) continue;
        ApplyLobbyInformation(*profile, *machine);
        const IconState state = profile->isComingSoon ? IconState::ComingSoon : IconState::Normal;
        // Only the last column is looked at, which keeps the sorted order. Locked A, locked B,
        // locked C give A over B, then C alone. Locked A, open B, locked C give three columns,
        // because the tall B lies between A and C.
        const bool isFreeBelow =
            !scrollData.empty() && !scrollData.back()->isTall() && !scrollData.back()->bottomTile->machine;
        if (!machine->Unlocked() && isFreeBelow) {
            scrollData.back()->bottomTile = {profile, state, LobbyTileType::Bottom};
            continue;
        }
        LobbyMachinePanelData& panel = *scrollData.emplace_back(std::make_shared<LobbyMachinePanelData>());
        if (machine->Unlocked()) {
            panel.tallTile = {profile, state, LobbyTileType::Tall};
        } else {
            panel.topTile = {profile, state, LobbyTileType::Top};
            // The null machine marks the lower place as free. The next locked machine takes it if
            // no tall tile comes first.
            panel.bottomTile = {nullptr, IconState::Empty, LobbyTileType::Bottom};
        }
    }
    _noFavorites->SetActive(scrollData.empty());
    // Passing the current position keeps the list where the player had scrolled it.
    NormalMachineScrollView->SetSource(this, NormalMachineScrollView->NormalizedScrollPosition());
}

// The profiles tell how long a machine stays open.
Engine::Routine LobbyViewController::ShowMachinesAnew() {
    // The counter is shared because a reply can arrive when this routine or the view is gone. A
    // reply without a profile counts too, and the old profile then stays.
    const auto open = std::make_shared<int>(0);
    for (const auto& machine : ExternalDataRepository::Instance().LobbyInformation().AllMachines()) {
        ++*open;
        GSMachineUtils::GetMachineProfile(machine->MachineId(),
                                          [open, view = Engine::Ref(this)](const auto& profile) {
                                              --*open;
                                              // Stored under the profile's name but looked up by
                                              // `MachineId` in `RefreshMachineTiles`, so the two
                                              // have to be equal.
                                              if (view && profile) view->_profiles[profile->name] = profile;
                                          });
    }
    // The wait begins after all requests are out, so replies that bring the count to zero during
    // the loop do not end it early.
    co_await Engine::Until([open] { return *open == 0; });
    if (_isInitialized) RefreshMachineTiles();
}

float LobbyViewController::GetCellViewSize(Engine::RecyclingList&, int) {
    // Columns with a pair get the width of the tall template as well.
    return tallLobbyPanelController->Host().place.size.x;
}

Engine::CellView* LobbyViewController::GetCellView(Engine::RecyclingList& list, int dataIndex, int) {
    const LobbyMachinePanelData& data = *scrollData.at(std::size_t(dataIndex));
    auto& panel = list.GetCellView(data.isTall() ? *tallLobbyPanelController : *singleLobbyPanelController);
    const auto& machine = data.GetLobbyMachineTileInfo(true).machine;
    panel.Host().SetName("Tile-" + (machine ? machine->name : "ComingSoon"));
    panel.SetData(*this, data);
    return &panel;
}

// The result is a column, not a tile: with A over B in the first column and a tall C in the
// second, A and B both give 0 and C gives 1.
int LobbyViewController::DataIndexForMachineName(const std::string& machineName) const {
    for (int i = 0; i < std::ssize(scrollData); ++i)
        for (const bool top : {true, false})
            if (const auto& machine = scrollData[std::size_t(i)]->GetLobbyMachineTileInfo(top).machine;
                machine && machine->name == machineName)
                return i;
    return -1;
}

std::vector<LobbyTileController*> LobbyViewController::VisibleLobbyTileControllers() const {
    return NormalMachineScrollView->Host().GetAllInChildren<LobbyTileController>();
}

LobbyTileController* LobbyViewController::TileOf(const std::string& machineName) const {
    for (LobbyTileController* tile : VisibleLobbyTileControllers())
        if (tile->HasMachine(machineName)) return tile;
    return nullptr;
}

// ---- Banners ----

LobbyTileBanner* LobbyViewController::GetCacheLobbyTileBanner(TopBannerType type) {
    // These types share the template and the cache of `Featured`, so the type has to be changed
    // before either is looked up.
    if (type >= TopBannerType::Dummy01 && type <= TopBannerType::Dummy09) type = TopBannerType::Featured;
    // The value of the type is the index of its template, so a change to the order of the enum
    // must be made in `_banners` too.
    const auto place = std::size_t(type);
    if (place >= _banners.size()) return nullptr;

    auto& made = bannerCache[type];
    // A banner counts as free while it hangs under `recycledLobbyTileBanner`; there is no other
    // mark. The borrower must give it a new parent, or the next call returns the same banner
    // again. Entries whose banner was destroyed are skipped.
    for (const auto& banner : made)
        if (banner && banner->Host().Parent() == recycledLobbyTileBanner.Get()) return banner;
    LobbyTileBanner& banner = Engine::Content::Copy(*_banners[place], recycledLobbyTileBanner);
    made.emplace_back(&banner);
    banner.Host().SetName(Format("{0}-{1}", boost::describe::enum_to_string(type, ""), int(made.size())));
    return &banner;
}

void LobbyViewController::Park(LobbyTileBanner& banner) {
    banner.Host().SetParent(recycledLobbyTileBanner, Engine::Reparent::KeepLocalPlace);
}

// ---- Scrolling ----

void LobbyViewController::ScrollToStartingMachine() {
    // The first case that applies wins: a new machine, then the tutorial's machine, then the one
    // last played. `NewMachine` is taken out before the overlay is checked, so an open overlay
    // drops it and the next cases get their turn.
    GameState& state = TheGameState();
    if (const auto machine = std::exchange(state.NewMachine, nullptr);
        machine && !OverlayManager::Instance()->ShowingOverlay())
        return ScrollToMachineAndPlay(machine->name);
    if (const std::string funnel = FTUEManager::Instance().FunnelMachineId(); !funnel.empty())
        return ScrollToMachine(funnel, false);
    if (std::exchange(state.ReturnedFromGameView, false)) ScrollToMachine(state.lastMachinePlayed, false);
}

void LobbyViewController::ScrollToMachine(const std::string& machineName, bool animate,
                                          std::function<void()> finished) {
    const int index = DataIndexForMachineName(machineName);
    // Without a tile there is nothing to scroll to, but `finished` is still called so that the
    // caller's next step happens.
    if (index < 0) return finished ? finished() : void();
    // Switched on before the jump: a jump of zero seconds might finish within the call, and the
    // blocker would then stay on.
    _touchBlocker->SetActive(true);
    NormalMachineScrollView->JumpToDataIndex(
        index,
        {.scrollerOffset = 0.5f, .cellOffset = 0.5f, .useSpacing = false, .seconds = animate ? 1.f : 0.f},
        Engine::Tied(this, [this, finished] {
            _touchBlocker->SetActive(false);
            if (finished) finished();
        }));
}

// The name may come from a link, so only machines with a tile are accepted.
void LobbyViewController::ScrollToMachineAndPlay(const std::string& machineName) {
    // This check also protects `PlayMachine`, whose `at` throws for an unknown name.
    if (DataIndexForMachineName(machineName) < 0)
        return Engine::LogError("A link leads to a machine that the lobby does not have");
    ScrollToMachine(machineName, true, [this, machineName] { PlayMachine(machineName); });
}

// ---- Opening a machine ----

void LobbyViewController::MachineIconPressed(const LobbyMachineTileInfo& tileInfo, bool isDownloading) {
    if (isDownloading) return Overlays::ShowToast(ToastType::Download);
    // The free lower place of a column has no machine, so pressing it does nothing.
    if (tileInfo.machine) PlayMachine(tileInfo.machine->name);
}

void LobbyViewController::PlayMachine(const std::string& machineName) {
    const auto machine = _profiles.at(machineName);
    if (machine->isComingSoon || _preparingToLeaveScene || leavingScene) return;
    if (!machine->CanPlay()) {
        AudioManager::Instance()->TriggerOneShot("lobby_machine_locked_event");
        if (LobbyTileController* tile = TileOf(machineName)) tile->ShowLockedAnimation();
        return;
    }
    if (FTUEManager& tutorial = FTUEManager::Instance(); tutorial.Enabled) {
        AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateFTUEEvent("EnterMachine", "", "", "1"));
        tutorial.EnteredMachine();
    }
    // Set before anything is started, so that a second press cannot start another machine.
    _preparingToLeaveScene = true;
    TheGameState().CurrentMachineProfile = machine;
    if (TheGameState().IsThemeOnDevice(machineName)) return StartMachine(machineName);
    // The answer doubles as the flag: if there is no room, the player can press again at once.
    _preparingToLeaveScene = MachineEntry::DeviceHasEnoughStorage();
    if (!_preparingToLeaveScene) return;
    // The tile has to show the download before it starts, because `EndDownload` takes a tile that
    // is not downloading as finished.
    HandleMachineDownloaded(machineName);
    Loader->DownloadMachine(machineName);
}

void LobbyViewController::HandleMachineDownloaded(const std::string& machineName) {
    LobbyTileController* tile = TileOf(machineName);
    // With no visible tile there is no progress to wait for, so other machines can be pressed
    // meanwhile.
    if (!tile) return void(_preparingToLeaveScene = false);
    Loader->downloadingMachines.emplace_back(*_profiles.at(machineName));
    tile->StartDownloading();
}

void LobbyViewController::FinishedDownloading(bool error, const std::string& machineId) {
    StartRoutine(EndDownload(error, machineId));
}

// Waits until the player has seen the full progress bar. On a slow device it then takes another press to open
// the machine.
Engine::Routine LobbyViewController::EndDownload(bool error, std::string machineId) {
    std::erase_if(Loader->downloadingMachines, [&](const auto& each) { return each.MachineId == machineId; });
    // The tile is looked up anew each time because it can scroll out of view during the wait. An
    // error ends the wait without the full bar.
    co_await Engine::Until([=, this] {
        const LobbyTileController* tile = TileOf(machineId);
        return error || !tile || !tile->IsDownloading();
    });
    LobbyTileController* tile = TileOf(machineId);
    if (tile) tile->FinishedDownloading(error);
    // If the tile has scrolled away, the machine is not opened either, so the player is not pulled
    // out of what they are looking at. The flag is cleared and the lobby takes presses again.
    _preparingToLeaveScene =
        tile && !error && PerformanceDetection::Instance()->GetDevicePerformance() != DevicePerformance::Slow;
    if (_preparingToLeaveScene) StartMachine(machineId);
}

void LobbyViewController::StartMachine(const std::string& machineName) {
    // The flag takes the loader's answer, so a refused start frees the lobby for the next press.
    _preparingToLeaveScene = Loader->StartMachine(
        machineName, [this](const std::string& name) { HandleMachineDownloaded(name); },
        Engine::Tied(this, [this](const std::string& name) { StartRoutine(LoadMachineScene(name)); }));
}

// Even if the machine is on the device, its bundles may still have to be opened.
Engine::Routine LobbyViewController::LoadMachineScene(std::string machineName) {
    // The scene may itself come out of one of these bundles, so its existence can be checked only
    // after they are open.
    co_await BundlesReady(MachineEntry::Bundles(*_profiles.at(machineName)));
    if (!Engine::Scenes::Exists(machineName))
        co_return Overlays::ShowLoadingFailedPrompt(ServerErrors::CDSDownload, true);
    LoadScene(machineName);
}

}  // namespace Slots
