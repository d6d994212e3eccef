/*
 * Tests whether a list of symbols holds one with the given strip name; null entries are skipped,
 * and an empty list gives false.
 */
#include "game/reels/symbols/Symbol.h"
#include "game/ui/SlotsUtils.h"

namespace Slots {

bool SlotsUtils::DidSymbolLand(std::string_view symbolNameTrigger, const std::vector<Symbol*>& reelSymbols) {
    return std::ranges::any_of(reelSymbols, [&](const Symbol* symbol) {
        return symbol && symbol->ReelStripName() == symbolNameTrigger;
    });
}

}  // namespace Slots
