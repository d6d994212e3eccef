/*
 * Leads from a sample scene back to the loading of the game.
 */
#include "game/debug/samples/SampleScene.h"

#include "engine/object/Described.h"
#include "game/startup/StateWatcher.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SampleScene, Component);

void SampleScene::OnExit() { StateWatcher::GoToLoading(true); }

}  // namespace Slots
