#pragma once

#include <string>

namespace Slots {

class SlotGame;
class Symbol;

namespace SymbolFactory {

// A symbol to be shown beside the reels: the paytable's own one, or else one as it is on the reels. None if
// the machine has neither.
Symbol* CreateSymbol(SlotGame& slotGame, const std::string& symbolName);

}  // namespace SymbolFactory
}  // namespace Slots
