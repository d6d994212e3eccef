#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

struct BundleUpdateResult;
struct MachineProfile;

// A machine whose content is being downloaded while its tile shows the progress.
struct DownloadMachineRecord {
    explicit DownloadMachineRecord(const MachineProfile& profile);

    std::vector<std::string> AssetBundles;  // the bundles that are still missing
    std::string MachineId;
};
std::string ToString(const DownloadMachineRecord& record);

// Opens the game state's current machine from the old quay. After an error a prompt leads the player back
// through the loading scene.
class MachineLoadingHelper : public Engine::Component {
public:
    using MachineCallback = std::function<void(const std::string& machineName)>;

    // Returns true if the machine is being opened. `machineLoading` is called when its scenes can be loaded.
    bool StartMachine(const std::string& machineName, const MachineCallback& handleDownloaded,
                      MachineCallback machineLoading);
    bool CheckAndInitiateActualMachineLoad(const std::string& machineName);
    // A step of `StartMachine`. It runs only once for each loader, because the lobby is closed afterwards.
    Engine::Routine LoadMachine(std::string machineName, MachineCallback machineLoading);

    // Loads only the content. Returns false if a download was started, and true if there was nothing to do.
    bool DownloadMachine(const std::string& machineName);
    std::vector<DownloadMachineRecord> downloadingMachines;
    bool IsDownloadingMachine(const std::string& id) const;
    // The record of the machine that waits for this bundle, or null.
    DownloadMachineRecord* IsDownloadingBundle(const std::string& bundleName);
    // Carries whether a part has failed, and the machine's name.
    Engine::Event<bool, const std::string&> DownloadFinished;

    void OnStarted() override;

private:
    Engine::Routine WaitForBundles(std::vector<std::string> bundles, std::shared_ptr<bool> hasStalled);
    Engine::Routine FallbackToLobby();
    Engine::Routine HandleErrorFromSpinService(std::string errorMessage);
    Engine::Routine CommonDepartureTeardown();
    void BundleFinishedDownloading(const BundleUpdateResult& updateResult);

    bool loadingMachine = false;

    AUTHORED(MachineLoadingHelper, DownloadMachine)
};

}  // namespace Slots
