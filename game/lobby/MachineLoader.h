#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots::Lobby {

// Takes the player from the lobby into a machine: tells the backend, brings the machine's content, and loads
// its scene. Its events are for whoever shows how far it is; each tells a part from 0 to 1.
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
    Engine::Event<float> _totalLoadingProgress;  // of both
    bool _requiredDownload = false;              // the download is the first half of the whole
    int _maxNumberOfLoadAttempts = 3;            // to find the scene, one each second
    Engine::OptionalRef<Engine::SceneObject> _loadingFailedObjectToDestroy;

    AUTHORED(MachineLoader, _downloadStarted, _downloadFinished, _loadingSceneStarted, _loadingSceneFinished,
             _downloadingProgress, _loadingSceneProgress, _totalLoadingProgress, _requiredDownload,
             _maxNumberOfLoadAttempts, _loadingFailedObjectToDestroy, Load)

    Engine::RoutineHandle _loading;
};

}  // namespace Slots::Lobby
