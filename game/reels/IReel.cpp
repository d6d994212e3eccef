#include "game/reels/IReel.h"

#include "game/reels/ReelMotions.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

bool IReel::IsFastStopped() const { return SpinMotion().IsFastStopping(); }

std::vector<Symbol*> IReel::VisibleSymbols() const {
    std::vector<Symbol*> visible;
    for (const auto& symbol : Symbols())
        if (symbol->IsVisible()) visible.push_back(symbol);
    return visible;
}

bool IReel::IsSymbolVisible(std::string_view symbolName) const {
    return !GetAllVisibleSymbolIndices(symbolName).empty();
}

std::vector<std::int32_t> IReel::GetAllVisibleSymbolIndices(std::string_view argSymbolName) const {
    const std::vector<Symbol*> visible = VisibleSymbols();
    std::vector<std::int32_t> indices;
    for (std::size_t i = 0; i < visible.size(); ++i)
        if (visible[i]->ReelStripName() == argSymbolName) indices.push_back(std::int32_t(i));
    return indices;
}

std::optional<std::uint32_t> IReel::GetFirstIndexOfVisibleSymbol(std::string_view symbolName) const {
    for (const Symbol* symbol : VisibleSymbols())
        if (symbol->ReelStripName() == symbolName) return symbol->ReelWindowIndex() - 1;
    return std::nullopt;
}

}  // namespace Slots
