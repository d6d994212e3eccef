/*
 * Loads a symbol by building asset paths from the machine's name and the symbol's name, and trying
 * them in turn.
 */
#include "game/reels/symbols/SymbolFactory.h"

#include "game/reels/IAssetLoader.h"
#include "game/reels/IMachine.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

Symbol* SymbolFactory::CreateSymbol(IMachine& slotGame, const std::string& symbolName) {
    const IAssetLoader& loader = *slotGame.AssetLoader();
    const std::string& machine = slotGame.MachineName();
    const std::string folder = machine + "/Symbols/Prefabs/";
    // For WILD this tries Paytable/Symbol_WILD_Paytable in the folder first, and Symbol_WILD only
    // if that gives null.
    Symbol* symbol = loader.LoadAndInstantiateComponent<Symbol>(
        machine, folder + "Paytable/Symbol_" + symbolName + "_Paytable", true, false);
    if (symbol) return symbol;
    return loader.LoadAndInstantiateComponent<Symbol>(machine, folder + "Symbol_" + symbolName);
}

}  // namespace Slots
