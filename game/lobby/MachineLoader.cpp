/*
 * Takes the player into a machine in one routine: it enters the machine at the backend, loads or
 * downloads the bundles, then loads the scene and reports progress on the way. `HandleLoading`
 * runs these steps in order. The backend's reply sets `CurrentMachineProfile` in the game state,
 * and the later steps work from that profile. A step that gives up tells the player and calls
 * `Fail`, which destroys `_loadingFailedObjectToDestroy`.
 */
#include "game/lobby/MachineLoader.h"

#include "engine/object/Described.h"
#include "engine/render/Picture.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasGroup.h"
#include "game/audio/AudioManager.h"
#include "game/backend/GSUtils.h"
#include "game/backend/events/GSMachineUtils.h"
#include "game/core/content/BundleManager.h"
#include "game/core/content/BundlesReady.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/text/Format.h"
#include "game/lobby/MachineConfigEnvelope.h"
#include "game/lobby/MachineEntry.h"
#include "game/lobby/MachineTransition.h"
#include "game/reels/MathModelRepository.h"
#include "game/slot/SlotGameConfig.h"
#include "game/spin_service/model/MathModel.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots::Lobby {

using Engine::Component;
DESCRIBED(MachineLoader, Component);

void MachineLoader::Load(const std::string& machineId) {
    // While one machine is loading, further calls are ignored, even for another machine.
    if (!_loading.IsRunning()) _loading = StartRoutine(HandleLoading(machineId));
}

void MachineLoader::Fail() { Engine::Destroy(_loadingFailedObjectToDestroy); }

// ---- Entering the machine at the backend ----

static void TakeOverMachine(const std::string& machineId, const Services::GSData& reply) {
    const auto machine = FromJson<MachineConfigEnvelope>(reply.Members(), GSUtils::JsonSerializerSettings());
    for (const auto& model : machine.mathModelDetails)
        MathModelRepository::AddMathModel(machineId, model->Id.value(), model);
    GameState& state = TheGameState();
    state.CurrentMachineProfile = machine.machineConfig;
    state.SwitchTheme(machineId);
    state.ReloadAllMachineStates();
}

Engine::Routine MachineLoader::HandleLoading(std::string machineId) {
    AudioManager::Instance()->TriggerOneShot("lobby_machine_start_part02_event");
    if (!DeviceManager::HasInternetConnection()) {
        Overlays::ShowToast(ToastType::Error, "There is no internet connection on your device!");
        co_return Fail();
    }

    // Empty until the backend has answered, then whether the player may enter. It is shared
    // because the answer can come after this routine has ended.
    const auto isIn = std::make_shared<std::optional<bool>>();
    GSMachineUtils::EnterMachine(
        machineId, [isIn](bool isWelcome) { *isIn = isWelcome; },
        [machineId](const Services::GSData& reply) { TakeOverMachine(machineId, reply); });
    co_await Engine::Until([isIn] { return isIn->has_value(); });
    // Read only after the wait, since `TakeOverMachine` replaces the profile. This relies on the
    // reply being taken over before `isIn` is set.
    const auto machine = TheGameState().CurrentMachineProfile;
    if (!**isIn || !machine) {
        if (Overlays::IsDeviceFull())
            Overlays::ShowOutOfSpacePrompt();
        else
            Overlays::ShowToast(ToastType::Error, "Couldn't get machine profile from server!");
        co_return Fail();
    }

    const auto bundles = MachineEntry::Bundles(*machine);
    const BundleManager& content = *BundleManager::Instance();
    // Bundles already on the device are loaded without reporting a download. Otherwise the storage
    // is tested first.
    if (!content.LoadFromAssetBundles() || content.MachineBundleOnDevice(machineId))
        co_await LoadBundles(bundles, {});
    else if (MachineEntry::DeviceHasEnoughStorage())
        co_await DownloadMachine(bundles);
    else
        co_return Fail();

    // Checked before `Record`, so that a machine without math models is not noted as played.
    if (machine->MathModels.empty()) {
        Overlays::ShowSpinServiceMathModelFetchingErrorPrompt(
            Format(
                "{0}_Game was not found in the Masterdictionary or no math models have been defined in the "
                "SlotGameData for {0}",
                machineId),
            {});
        co_return Fail();
    }
    MachineEntry::Record(machineId);
    co_await LoadMachine(machineId);
}

// ---- Loading the content ----

Engine::Routine MachineLoader::DownloadMachine(std::vector<std::string> bundles) {
    _downloadStarted();
    co_await LoadBundles(std::move(bundles), [this](float progress) {
        _downloadingProgress(progress);
        // The download fills the first half of the total: a progress of 0.6 shows as 0.3.
        // `LoadMachine` fills the second half.
        _totalLoadingProgress(progress / 2);
    });
    _downloadFinished();
}

// A failed bundle is not handled here: the next step notices it and tells the player.
Engine::Routine MachineLoader::LoadBundles(std::vector<std::string> bundles,
                                           std::function<void(float)> tell) {
    const auto loading = StartRoutine(BundlesReady(bundles));
    while (loading.IsRunning()) {
        float progress = 0;
        // Called for `progress` alone; the loop ends when the routine does, whatever this returns.
        BundleManager::Instance()->AreBundlesLoadedRightNow(bundles, progress);
        if (tell) tell(progress);
        co_await Engine::NextFrame();
    }
    // The routine can end between two frames, so the last value told may be below 1. This also
    // runs after a failed bundle.
    if (tell) tell(1);
}

// ---- Loading the scene ----

// Returns the scene of a machine, or an empty text if its content is incomplete. Machines that are delivered
// with the game have no bundles, but the same scenes.
static std::string FindScene(const std::string& machineId) {
    const BundleManager& content = *BundleManager::Instance();
    if (!content.LoadFromAssetBundles()) return Engine::Scenes::Exists(machineId) ? machineId : "";
    const auto& machine = TheGameState().CurrentMachineProfile;
    float progress = 0;
    // `assetBundles` does not include the scene's own bundle, which `MachineEntry::Bundles` adds.
    // If that one is not there, the missing path below gives the empty text.
    if (!machine || !content.AreBundlesLoadedRightNow(machine->assetBundles, progress)) return "";
    const auto scenes = content.GetScenePaths(Format("{0}-scene", machineId));
    return scenes && !scenes->empty() ? scenes->front() : "";
}

// The machine asks for its features and symbols only when it starts. By then their pictures are ready, so
// that it stands there as a whole as soon as it is heard. What is damaged is told when the machine asks for
// it.
static void FetchMachine(const std::string& machineId) try {
    const BundleManager& content = *BundleManager::Instance();
    content.LoadAsset<SlotGameConfig>(machineId, machineId + "/Config/SlotGameConfig");
    const auto model = MathModelRepository::GetBaseGameMathModel(machineId);
    if (!model || !model->SymbolDetails) return;
    // The first exception ends the whole fetch, so the symbols after a damaged one are loaded only
    // when the machine asks for them.
    for (const auto& [name, detail] : *model->SymbolDetails)
        content.LoadTemplate(machineId, Format("{0}/Symbols/Prefabs/Symbol_{1}", machineId, name), true,
                             false);
} catch (const std::exception&) {
}

// While the window that shows the progress fades in, the lobby is what shows through it.
static bool IsOpaque(const MachineLoader& loader) {
    const auto* window = loader.GetInParents<Engine::CanvasGroup>();
    // A loader outside any such window has nothing to fade in and counts as opaque.
    return !window || window->Alpha() >= 1;
}

Engine::Routine MachineLoader::LoadMachine(std::string machineId) {
    // The old sounds go first; in the other order the new machine's sounds would be unloaded too.
    AudioManager::Instance()->UnloadAllTransientAudioEventSets();
    MachineTransition::LoadTransientAudioForMachine();

    std::string scene = FindScene(machineId);
    // Counting starts at 1 because the call above was the first attempt. With a maximum of 3 there
    // are three attempts and two waits of a second.
    for (int tries = 1; scene.empty() && tries < _maxNumberOfLoadAttempts; ++tries) {
        co_await Engine::Seconds(1);
        scene = FindScene(machineId);
    }
    if (scene.empty()) {
        Overlays::ShowGenericePrompt("Connection Error",
                                     "We had trouble downloading this machine. Please try again.");
        co_return Fail();
    }

    FetchMachine(machineId);
    const auto loading = Engine::TheScenes().Load(scene);
    // Held back before the first check below, or the scene could appear while the window is still
    // fading in.
    loading->AllowActivation(false);
    _loadingSceneStarted();
    while (!loading->IsDone()) {
        _loadingSceneProgress(loading->Progress());
        // After a download, a scene progress of 0.4 gives 0.7 in total; without one it stays 0.4.
        _totalLoadingProgress(_requiredDownload ? loading->Progress() / 2 + 0.5f : loading->Progress());
        // Decided anew in each frame: at a progress of 0.95 the scene still waits if a picture is
        // not ready or the window is half transparent.
        loading->AllowActivation(loading->Progress() >= 0.9f && Engine::Picture::AreAllReady() &&
                                 IsOpaque(*this));
        co_await Engine::NextFrame();
    }
    // The loop stops without telling the last value, so the bars are filled here.
    _loadingSceneProgress(1);
    _totalLoadingProgress(1);
    // What the machine itself asks for when it starts.
    for (int frame = 0; frame < 2; ++frame) co_await Engine::NextFrame();
    while (!Engine::Picture::AreAllReady()) co_await Engine::NextFrame();
    // Told last, after the two frames in which the machine can request its pictures. Without them,
    // pictures not yet requested could not be waited for.
    _loadingSceneFinished();
}

}  // namespace Slots::Lobby
