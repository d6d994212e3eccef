#include "game/debug/samples/SampleScene.h"

#include "engine/object/Described.h"
#include "game/debug/DevelopmentProgram.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SampleScene, Component);

void SampleScene::OnExit() { DevelopmentProgram::LoadFirstScene(); }

}  // namespace Slots
