/*
 * Hands out symbols by name and takes them back for reuse. GetSymbol translates the name through
 * the machine's symbol maps, takes a released symbol from the list of that name, and calls
 * LoadSymbol if the list has none. ReleaseSymbol clears the visual state and the reel placement,
 * then files the symbol under its pool name. LoadSymbol sets that name to the mapped one, which is
 * also the key that GetSymbol searches.
 */
#include "game/reels/symbols/SymbolPool.h"

#include "game/reels/IAssetLoader.h"
#include "game/reels/IMachine.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolMapCollection.h"

namespace Slots {

SymbolPool::SymbolPool(IReelManagerOwner& owner) : _owner(owner) {}

Symbol* SymbolPool::GetSymbol(const std::string& symbolName) {
    const auto& maps = _owner.Machine().SymbolMaps();
    const std::string* mapped = maps ? maps->GetMappingForSymbol(symbolName) : nullptr;
    // An empty mapping counts as no mapping. If "A" maps to "B", both names share the list of "B".
    const std::string& name = mapped && !mapped->empty() ? *mapped : symbolName;

    auto& released = _symbolCache[name];
    while (!released.empty()) {
        Symbol* symbol = released.back();
        released.pop_back();
        // A null reference is a symbol that was destroyed together with its parent object.
        if (symbol) return symbol;
    }
    return LoadSymbol(name);
}

Symbol* SymbolPool::LoadSymbol(const std::string& name) {
    IMachine& machine = _owner.Machine();
    const std::string& bundle = machine.MachineName();
    const std::string path = bundle + "/Symbols/Prefabs/Symbol_" + name;
    Symbol* symbol = machine.AssetLoader()->LoadAndInstantiateComponent<Symbol>(bundle, path);
    // The default symbol skips the steps below, so no size is recorded for its name.
    if (!symbol) return &Symbol::CreateDefault(name);
    symbol->SetPoolName(name);
    symbol->Initialize(machine);
    // Keeps the size from the first load of a name; later instances do not change it.
    _cachedSymbolSizes.try_emplace(
        name, std::array{symbol->RepresentedSymbolsWide(), symbol->RepresentedSymbolsTall()});
    return symbol;
}

void SymbolPool::ReleaseSymbol(Symbol* symbol) {
    if (!symbol) return;
    auto& released = _symbolCache[symbol->PoolName()];
    // A symbol that was listed twice would be handed out to two places at once.
    if (std::ranges::find(released, symbol, &Engine::Ref<Symbol>::Get) != released.end()) return;

    if (auto* presentation = symbol->SymbolPresentation()) {
        presentation->EnableRenderers(true);  // a feature may have hidden the symbol
        presentation->HandleReset();
    }
    symbol->ResetHasBeenVisible();
    symbol->Host().SetActive(false);
    symbol->SetParentReel(nullptr);
    symbol->SetReelWindowIndex(0);
    released.emplace_back(symbol);
}

}  // namespace Slots
