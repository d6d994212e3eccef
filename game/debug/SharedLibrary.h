#pragma once

// What developers' tools and the game have in common.
namespace Slots::SharedLibrary {

inline bool IsClearEverything = false;  // all data is being wiped, so nothing may be saved any more

}  // namespace Slots::SharedLibrary
