#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots::Lobby {

// Opens a machine from the lobby: informs the backend, loads the machine's content, and then its scene. The
// progress events carry a value from 0 to 1.
class MachineLoader : public Engine::Component {
public:
    void Load(const std::string& machineId);

private:
    Engine::Routine HandleLoading(std::string machineId);
    Engine::Routine DownloadMachine(std::vector<std::string> bundles);
    Engine::Routine LoadBundles(std::vector<std::string> bundles, std::function<void(float)> tell);
    Engine::Routine LoadMachine(std::string machineId);
    void Fail();

    Engine::Event<> _downloadStarted, _downloadFinished, _loadingSceneStarted, _loadingSceneFinished;
    Engine::Event<float> _downloadingProgress, _loadingSceneProgress;
    Engine::Event<float> _totalLoadingProgress;  // the progress of download and scene together
    bool _requiredDownload = false;    // if true, the download counts as the first half of the total progress
    int _maxNumberOfLoadAttempts = 3;  // attempts to find the scene, one each second
    Engine::OptionalRef<Engine::SceneObject> _loadingFailedObjectToDestroy;

    AUTHORED(MachineLoader, _downloadStarted, _downloadFinished, _loadingSceneStarted, _loadingSceneFinished,
             _downloadingProgress, _loadingSceneProgress, _totalLoadingProgress, _requiredDownload,
             _maxNumberOfLoadAttempts, _loadingFailedObjectToDestroy, Load)

    Engine::RoutineHandle _loading;
};

}  // namespace Slots::Lobby
