#pragma once

namespace Slots::SharedLibrary {

// Quits, and then deletes all that the game keeps on this device, the books of the local services too: the
// next start is a first one. Of a link, only the link goes. In the players' program it does nothing.
void ClearEverything();

}  // namespace Slots::SharedLibrary
