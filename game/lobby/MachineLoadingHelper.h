#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

struct BundleUpdateResult;
struct MachineProfile;

// A machine whose content comes while its tile shows that.
struct DownloadMachineRecord {
    explicit DownloadMachineRecord(const MachineProfile& profile);

    std::vector<std::string> AssetBundles;  // those that are still to come
    std::string MachineId;
};
std::string ToString(const DownloadMachineRecord& record);

// Takes the player into the machine that is the game state's current one, from the lobby in one scene. What
// goes wrong ends in a prompt that leads back through the loading scene.
class MachineLoadingHelper : public Engine::Component {
public:
    using MachineCallback = std::function<void(const std::string& machineName)>;

    // True if it is on its way. `machineLoading` is called when its scenes can be loaded.
    bool StartMachine(const std::string& machineName, const MachineCallback& handleDownloaded,
                      MachineCallback machineLoading);
    bool CheckAndInitiateActualMachineLoad(const std::string& machineName);
    // Its step. A loader takes the player into one machine at most: then its lobby is gone.
    Engine::Routine LoadMachine(std::string machineName, MachineCallback machineLoading);

    // Only its content: false if that comes now, true if there is nothing to do.
    bool DownloadMachine(const std::string& machineName);
    std::vector<DownloadMachineRecord> downloadingMachines;
    bool IsDownloadingMachine(const std::string& id) const;
    DownloadMachineRecord* IsDownloadingBundle(const std::string& bundleName);  // who waits for it, or none
    Engine::Event<bool, const std::string&> DownloadFinished;  // whether a part has failed, and the machine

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
