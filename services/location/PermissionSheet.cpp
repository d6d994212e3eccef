/*
 * Asks a yes-or-no question in a sheet on the persistent scene and hands the answer to a single
 * stored callback. That callback also marks the sheet as open.
 */
#include "services/location/PermissionSheet.h"

#include "engine/input/Input.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"

namespace Services {

DESCRIBED(PermissionSheet, Engine::Component);

static Engine::Ref<PermissionSheet> askingSheet;

void PermissionSheet::Show(std::function<void(bool)> answered) {
    if (!IsOpen())
        askingSheet = Engine::Content::Place("PermissionSheet", &Engine::TheScenes().Persistent())
                          .Get<PermissionSheet>();
    askingSheet->_answered = std::move(answered);
}

bool PermissionSheet::IsOpen() { return askingSheet && askingSheet->_answered; }

void PermissionSheet::OnFrame() {
    if (Engine::TheInput().WentDown(Engine::Key::Back)) Answer(false);
}

void PermissionSheet::Answer(bool allows) {
    Engine::Destroy(&Host());
    // Emptied before it runs, so IsOpen() is already false inside the callback, and a second
    // answer in the same frame finds nothing to call.
    if (const auto answered = std::exchange(_answered, nullptr)) answered(allows);
}

}  // namespace Services
