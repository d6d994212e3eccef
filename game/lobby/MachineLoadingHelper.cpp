/*
 * Takes the current machine from its content request to the point where its scenes can be loaded,
 * and reports content downloads started from the lobby. Opening begins in `StartMachine`, which
 * requests the bundles and starts the routine `LoadMachine`. That routine waits in turn for the
 * content, the math models and the backend's answer to entering, and either calls back or shows a
 * prompt that leads out of the lobby. The download part is driven by events: each finished bundle
 * is struck off the record that waits for it. The machine's profile comes from the game state, so
 * it must be set before these calls.
 */
#include "game/lobby/MachineLoadingHelper.h"

#include <boost/algorithm/string/join.hpp>

#include <algorithm>

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/audio/AudioManager.h"
#include "game/backend/ServerErrors.h"
#include "game/backend/events/GSMachineUtils.h"
#include "game/core/collections/Lists.h"
#include "game/core/content/BundleManager.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/text/Format.h"
#include "game/lobby/MachineEntry.h"
#include "game/lobby/MachineTransition.h"
#include "game/lobby/MathModels.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/machines/MachineProfile.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/LoadingIndicator.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::Component;
DESCRIBED(MachineLoadingHelper, Component);

static constexpr const char* HERE_WE_GO_VO_KEY = "VO_LAST_PLAYED_HERE_WE_GO";
static constexpr double kMinutesBetweenGreetings = 86400;
// The longest wait without noticeable progress, in the unit of `Engine::Time().game`.
static constexpr double TimeoutForStalledLoads = 10;
static constexpr float FractionOfLoadToConsiderProgress = 0.02f;

// The bundle list is a copy, so striking off finished bundles leaves the profile unchanged.
DownloadMachineRecord::DownloadMachineRecord(const MachineProfile& profile)
    : AssetBundles(profile.assetBundles), MachineId(profile.name) {}
std::string ToString(const DownloadMachineRecord& record) {
    return record.MachineId + boost::join(record.AssetBundles, ", ");
}

// Reports a missing profile with a toast itself, so callers only have to return. The shared
// pointer keeps the profile alive for a routine that holds it across several frames.
static std::shared_ptr<MachineProfile> CurrentMachine() {
    const auto machine = TheGameState().CurrentMachineProfile;
    if (!machine) Overlays::ShowToast(ToastType::Error);
    return machine;
}
static void LeaveTrace(const std::string& text) {
    Engine::Log(Engine::LogLevel::Debug, "MachineLoadingHelper", text);
}
static void LeaveLobby() { SlotsUtils::LoadScene(std::string(MasterSceneNames::s_LoadingView)); }

// Returns true once a load has been requested, not when it is complete. `machineName` only serves
// the log message; the bundles are those of the current profile.
bool MachineLoadingHelper::CheckAndInitiateActualMachineLoad(const std::string& machineName) {
    const auto machine = CurrentMachine();
    if (!machine) return false;
    const auto& bundles = machine->assetBundles;
    if (bundles.empty()) {
        LeaveTrace(Format("MachineProfile:{0} Is missing an AssetBundle config", machineName));
        return false;
    }
    LeaveTrace(Format("CheckAndInitiateActualMachineLoad(): {0} needs {1} bundle(s)...", machine->name,
                      bundles.size()));
    // `LoadMachine` and `DownloadMachine` build their lists with the same function, so the wait
    // covers exactly what is requested here.
    BundleManager::Instance()->LoadTheseSpecificBundles(MachineEntry::Bundles(*machine));
    return true;
}

// True means that the opening routine was started; it can still end in an error prompt.
// `handleDownloaded` is called before this method returns, and only with enough storage and a
// connection.
bool MachineLoadingHelper::StartMachine(const std::string& machineName,
                                        const MachineCallback& handleDownloaded,
                                        MachineCallback machineLoading) {
    if (!CurrentMachine()) return false;
    const bool isComing = CheckAndInitiateActualMachineLoad(machineName);
    // A profile with bundles always takes this path. The download branch below is reached only if
    // the profile lists none and the theme is not on the device either.
    if (isComing || TheGameState().IsThemeOnDevice(machineName)) {
        StartRoutine(LoadMachine(machineName, std::move(machineLoading)));
        return true;
    }

    // The manifest does not list this machine's bundles.
    AudioManager::Instance()->TriggerOneShot("lobby_machine_start_downloading_event");
    if (!MachineEntry::DeviceHasEnoughStorage()) return false;
    if (DeviceManager::HasInternetConnection()) handleDownloaded(machineName);
    Overlays::ShowToast(ToastType::Error);
    return false;
}

// ---- Opening the machine ----

Engine::Routine MachineLoadingHelper::LoadMachine(std::string machineName, MachineCallback machineLoading) {
    // The flag is set before the first wait, so a second call during the loading ends here and
    // cannot enter the machine twice.
    if (std::exchange(loadingMachine, true)) co_return;
    const auto machine = CurrentMachine();
    if (!machine) co_return;

    Overlays::ShowLoadingIndicatorOverlay();
    AudioManager::Instance()->UnloadAllTransientAudioEventSets();
    TheGameState().SwitchTheme(machine->name);
    TheGameState().ReloadAllMachineStates();
    // Three states: empty while the backend has not answered, then true or false for its decision.
    // It is shared because a stalled load ends this routine while the answer may still be on its
    // way.
    const auto isIn = std::make_shared<std::optional<bool>>();
    // Sent before the wait for the content, so both proceed at the same time. The answer is only
    // stored here and is judged further down.
    GSMachineUtils::EnterMachine(machineName, [isIn](bool isWelcome) { *isIn = isWelcome; });

    if (!TheGameState().IsThemeOnDevice(machineName)) {
        const auto hasStalled = std::make_shared<bool>(false);
        // The routine has no return value for its outcome, so it reports a stall through the
        // shared flag.
        co_await WaitForBundles(MachineEntry::Bundles(*machine), hasStalled);
        if (*hasStalled) co_return co_await FallbackToLobby();
    }

    if (!machine->MathModels.empty()) {
        const auto hasAnswered = std::make_shared<bool>(false);
        // Success and failure both end the wait, because the callback ignores its argument.
        LoadMathModels(machine->MathModels, [hasAnswered](bool) { *hasAnswered = true; });
        co_await Engine::Until([hasAnswered] { return *hasAnswered; });
    }
    // The check of the decision below reads the optional's value, which is only valid after this
    // wait.
    co_await Engine::Until([isIn] { return isIn->has_value(); });

    if (machine->MathModels.empty())
        co_return co_await HandleErrorFromSpinService(Format(
            "{0}_Game was not found in the MasterDictionary or no math models have been defined in the "
            "SlotGameData for {0}",
            machine->name));
    // The first star opens the shared pointer and the second the optional, so this tests the
    // backend's decision and not whether there is one.
    if (!**isIn) co_return co_await FallbackToLobby();

    Overlays::HideLoadingIndicatorOverlay();
    // Called only because it stores the current time.
    TheGameState().CheckActionReady(HERE_WE_GO_VO_KEY, kMinutesBetweenGreetings);
    MachineEntry::Record(machine->name);
    MachineTransition::LoadTransientAudioForMachine();
    // Comes last, because the callback may load the machine's scenes, and by now the theme, the
    // content and the sounds have been dealt with.
    if (machineLoading) machineLoading(machineName);
}

// The displayed progress never decreases, although the bundles are loaded one after another.
Engine::Routine MachineLoadingHelper::WaitForBundles(std::vector<std::string> bundles,
                                                     std::shared_ptr<bool> hasStalled) {
    const BundleManager& content = *BundleManager::Instance();
    float progress = 0;
    // Content that is already loaded passes without a progress bar and without the frames that the
    // teardown takes.
    if (content.AreBundlesLoadedRightNow(bundles, progress)) co_return;

    LoadingIndicator::SetProgressBarEnabled(true);
    float shown = 0, lastStep = 0;
    double lastTime = Engine::Time().game;
    while (!content.AreBundlesLoadedRightNow(bundles, progress)) {
        shown = std::max(shown, progress);
        // The small surplus fills the bar slightly early: 0.5 is shown as 0.505, and 1 is reached
        // at about 0.99.
        LoadingIndicator::SetProgressBarValue(shown * 1.01f);
        if (shown - lastStep > FractionOfLoadToConsiderProgress) {
            lastStep = shown;
            // The stall is measured from here. With a last step at 100, the load still counts as
            // alive at 110 and as stalled at 110.1.
            lastTime = Engine::Time().game;
        }
        *hasStalled = Engine::Time().game - lastTime > TimeoutForStalledLoads;
        // The progress bar is left on here, because `FallbackToLobby` does the teardown for this
        // case.
        if (*hasStalled) co_return;
        co_await Engine::NextFrame();
    }
    co_await CommonDepartureTeardown();
}

// Used for stalled content and for a refused entry. The bar is taken down first, so that it is
// gone when the prompt appears.
Engine::Routine MachineLoadingHelper::FallbackToLobby() {
    co_await CommonDepartureTeardown();
    Overlays::ShowLoadingFailedPrompt(ServerErrors::CDSDownload, true, {}, LeaveLobby);
}
// The message is taken by value, because the routine still needs it after the frames spent in the
// teardown.
Engine::Routine MachineLoadingHelper::HandleErrorFromSpinService(std::string errorMessage) {
    co_await CommonDepartureTeardown();
    Overlays::HideLoadingIndicatorOverlay();
    Overlays::ShowSpinServiceMathModelFetchingErrorPrompt(std::move(errorMessage), LeaveLobby);
}

// Shows the full progress bar for a moment before it disappears.
Engine::Routine MachineLoadingHelper::CommonDepartureTeardown() {
    LoadingIndicator::SetProgressBarValue(1);
    co_await Engine::NextFrame();
    LoadingIndicator::SetProgressBarEnabled(false);
    co_await Engine::NextFrame();
}

// ---- Downloads while the player is in the lobby ----

bool MachineLoadingHelper::DownloadMachine(const std::string& machineName) {
    if (TheGameState().IsThemeOnDevice(machineName)) return true;
    const auto machine = CurrentMachine();
    if (!machine) return true;
    // Returns without waiting. The results arrive one by one in `BundleFinishedDownloading`.
    StartRoutine(
        BundleManager::Instance()->UpdateExistingAndRequiredBundles(MachineEntry::Bundles(*machine)));
    return false;
}

bool MachineLoadingHelper::IsDownloadingMachine(const std::string& id) const {
    return std::ranges::any_of(downloadingMachines, [&](const auto& each) { return each.MachineId == id; });
}

// The pointer leads into `downloadingMachines` and becomes invalid when records are added or
// removed, so it must not be kept.
DownloadMachineRecord* MachineLoadingHelper::IsDownloadingBundle(const std::string& bundleName) {
    for (DownloadMachineRecord& record : downloadingMachines)
        if (Contains(record.AssetBundles, bundleName)) return &record;
    return nullptr;
}

void MachineLoadingHelper::OnStarted() {
    BundleManager::Instance()->BundleFinished.Add(this, &MachineLoadingHelper::BundleFinishedDownloading);
}

// With a record waiting for A and B, the success of A only shortens the list. The success of B
// removes the record, plays the sound and raises `DownloadFinished` with false. A failure is
// reported at once, without waiting for the rest.
void MachineLoadingHelper::BundleFinishedDownloading(const BundleUpdateResult& updateResult) {
    DownloadMachineRecord* record = IsDownloadingBundle(updateResult.Id);
    if (!record) return;

    // Copied, because the record is erased before the name is used for the event.
    const std::string machine = record->MachineId;
    const bool hasFailed = updateResult.ResultType == BundleResultType::Failed;
    if (hasFailed) {
        Overlays::ShowToast(ToastType::Error);
    } else {
        std::erase(record->AssetBundles, updateResult.Id);
        if (!record->AssetBundles.empty()) return;
        // The record is an element of this vector, so the distance from its start is the index to
        // erase.
        downloadingMachines.erase(downloadingMachines.begin() + (record - downloadingMachines.data()));
        AudioManager::Instance()->TriggerOneShot("lobby_machine_downloaded_event");
    }
    DownloadFinished(hasFailed, machine);
}

}  // namespace Slots
