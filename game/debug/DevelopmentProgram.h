#pragma once

#include <string_view>

namespace Slots {

// The developers' version of the game, started with `./play --dev`. It uses a test account and the content of
// content/debug, and has a button that opens the debug menu. The players' version never calls `Begin`.
namespace DevelopmentProgram {

void Begin();  // call this before the first scene is loaded
bool IsRunning();

// ---- Sample scenes ----

void LoadSample(std::string_view scene);

}  // namespace DevelopmentProgram

}  // namespace Slots
