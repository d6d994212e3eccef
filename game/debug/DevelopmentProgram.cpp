/*
 * Starts the developers' mode and offers its tools. `Begin` sets the flag for the test account,
 * and that same flag is what `IsRunning` reports, so `ShowDebugView` does nothing unless it is
 * set.
 */
#include "game/debug/DevelopmentProgram.h"

#include "engine/app/Application.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/storage/Resources.h"
#include "game/audio/AudioManager.h"
#include "game/debug/reels/ChosenSpin.h"
#include "game/startup/LocalServices.h"
#include "game/ui/dialogs/NamedDialog.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

void DevelopmentProgram::Begin() {
    LocalServices::IsTestAccount = true;
    // Must come before the placing of "DebugTools" below, so that content from the debug folder
    // can be found by then.
    Engine::Resources::Mount(
        std::make_shared<Engine::ResourceFolder>(Engine::TheApplication().ContentFolder() / "debug"));
    ChosenSpin::HookIn();
    Engine::TheScenes().KeepAcrossScenes(Engine::Content::Place("DebugTools"));
}

bool DevelopmentProgram::IsRunning() { return LocalServices::IsTestAccount; }

void Overlays::ShowDebugView() {
    if (DevelopmentProgram::IsRunning()) NamedDialog("DebugScrollView").Show().Call("Show");
}

void DevelopmentProgram::LoadSample(std::string_view scene) {
    // Clears dialogs and sounds of the current scene first, so that the sample starts without
    // them.
    Overlays::RemoveAllOverlays();
    AudioManager::Instance()->StopAllAudio();
    Engine::TheScenes().Load(scene);
}

}  // namespace Slots
