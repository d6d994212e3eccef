#pragma once

#include <string>

namespace Slots {

class IMachine;
class Symbol;

namespace SymbolFactory {

// A symbol to be shown beside the reels: the paytable's own one, or else one as it is on the reels. None if
// the machine has neither.
Symbol* CreateSymbol(IMachine& slotGame, const std::string& symbolName);

}  // namespace SymbolFactory
}  // namespace Slots
