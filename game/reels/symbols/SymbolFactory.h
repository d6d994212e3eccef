#pragma once

#include <string>

namespace Slots {

class IMachine;
class Symbol;

namespace SymbolFactory {

// Creates a symbol that is shown outside of the reels. This is the version for the paytable, or else the one
// for the reels. Returns null if the machine has neither.
Symbol* CreateSymbol(IMachine& slotGame, const std::string& symbolName);

}  // namespace SymbolFactory
}  // namespace Slots
