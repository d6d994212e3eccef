/*
 * Describes a reward as text and links its symbols to their rendered pictures, which the slot
 * game's manager finds by name. Showing and filming both use the plain name of a symbol, not its
 * wild name.
 */
#include "game/bonuses/haunted/RewardData.h"

#include "engine/ui/Image.h"
#include "game/core/text/Format.h"
#include "game/reels/symbols/SymbolRenderTexture.h"
#include "game/reels/symbols/SymbolRenderTextureManager.h"
#include "game/slot/SlotGame.h"

namespace Slots {

std::string RewardData::ToString() const {
    return Format("FreeSpinCount: {0} | IsWinning: {1} | SymbolmMapCount: {2}", FreeSpinsCount,
                  IsWinningReward ? "True" : "False", SymbolMap.size());
}

// For "GHOST" this asks for "Symbol_GHOST_Paytable". Callers check the result for null.
static SymbolRenderTexture* PictureOfSymbol(const SlotGame& slotGame, const std::string& name) {
    return slotGame.SymbolRenderTextureManager().GetSymbolRenderTexture("Symbol_" + name + "_Paytable");
}

std::size_t RewardData::ShowSymbols(const SlotGame& slotGame,
                                    std::span<const Engine::Ref<Engine::Image>> images) const {
    const std::size_t count = std::min(SymbolMap.size(), images.size());
    // A symbol without a picture leaves its image unchanged but still counts, so 3 symbols and 2
    // images give 2 in any case.
    for (std::size_t i = 0; i < count; ++i)
        if (const auto* picture = PictureOfSymbol(slotGame, SymbolMap[i].first))
            images[i]->SetPicture(picture->RenderTexture());
    return count;
}

void RewardData::FilmSymbols(const SlotGame& slotGame, bool isFilmed) const {
    for (const auto& [name, wildName] : SymbolMap)
        if (auto* picture = PictureOfSymbol(slotGame, name))
            isFilmed ? picture->EnableRenderTextureUpdates() : picture->DisableRenderTextureUpdates();
}

}  // namespace Slots
