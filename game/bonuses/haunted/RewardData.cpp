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

std::size_t RewardData::ShowSymbols(const SlotGame& slotGame,
                                    std::span<const Engine::Ref<Engine::Image>> images) const {
    const std::size_t count = std::min(SymbolMap.size(), images.size());
    for (std::size_t i = 0; i < count; ++i)
        if (const auto* texture = slotGame.SymbolRenderTextureManager().GetSymbolRenderTexture(
                "Symbol_" + SymbolMap[i].first + "_Paytable"))
            images[i]->SetPicture(texture->RenderTexture());
    return count;
}

}  // namespace Slots
