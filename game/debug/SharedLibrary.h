#pragma once

namespace Slots::SharedLibrary {

// Quits the game, and then deletes all its data on this device, including that of the local services, so that
// the next start is like the first one. Links are deleted, but not their targets. Does nothing in the
// players' version of the game.
void ClearEverything();

}  // namespace Slots::SharedLibrary
