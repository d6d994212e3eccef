/*
 * Brackets a request with a loading display. Begin refuses a missing request and announces the
 * start; Finish announces the end and removes the display before the caller's callback runs, so
 * the callback finds the screen uncovered.
 */
#include "game/ui/LoadingDataController.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/World.h"

namespace Slots {

DESCRIBED(LoadingDataController, Engine::Component);

void LoadingDataController::InitializeLoad(std::function<void(Action)> requestBeingMade,
                                           Action callbackWhenCompleted) {
    if (!Begin(bool(requestBeingMade))) return;
    requestBeingMade(Engine::Tied(this, [this, callback = std::move(callbackWhenCompleted)] {
        Finish();
        if (callback) callback();
    }));
}

bool LoadingDataController::Begin(bool hasRequest) {
    if (!hasRequest) {
        Engine::LogError(
            "There was no request being made to query against! There is no purpose for this if there is no "
            "request "
            "call being made.");
        return false;
    }
    // Needed for repeated loads, because Finish has switched a display of this type off. One of
    // the Destroy type is gone after its first load.
    if (_loadingType == LoadingType::Hide) _loadingDisplay->SetActive(true);
    _loadingDisplayStarted();
    return true;
}

void LoadingDataController::Finish() {
    _loadingDisplayFinished();
    if (_loadingType == LoadingType::Destroy)
        Engine::Destroy(_loadingDisplay.Get());
    else
        _loadingDisplay->SetActive(false);
}

}  // namespace Slots
