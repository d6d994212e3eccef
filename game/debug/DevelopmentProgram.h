#pragma once

#include <string_view>

namespace Slots {

// The game as `./play --dev` starts it: on a test account, with the content of content/debug, and with a
// button that opens the menu. Nothing in the players' program calls `Begin`.
namespace DevelopmentProgram {

void Begin();  // before the first scene
bool IsRunning();

// ---- Scenes beside the game ----

void LoadSample(std::string_view scene);
void LoadFirstScene();  // the game begins anew, with new services

}  // namespace DevelopmentProgram

}  // namespace Slots
