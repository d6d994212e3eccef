/*
 * Keeps a separate stock of watermarks for each stencil value and lets the reels find theirs.
 * `Initialize` fills the stocks from prefabs whose names end in the stencil value. Later a reel's
 * visibility component takes the active bonus of the current game, reads the stencil value of its
 * own machine's first mask, and asks the pool for the matching stock.
 */
#include "game/bonuses/multi_machine/ZandrelWatermarkPool.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/bonuses/multi_machine/ZandrelBonus.h"
#include "game/features/watermarks/ZandrelSymbolWatermark.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/masks/MaskManager.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"

namespace Slots {

// Hides and shows the watermarks on the symbols of the bonus's machines.
class ZandrelWatermarkReelVisibility : public WatermarkReelVisibility {
    WatermarkStock* FindStock() const override {
        const auto parent = SlotsEngineGetCurrentGame();
        // The cast gives null when no bonus or one of another kind is active, and then there is no
        // stock to return.
        const auto* bonus =
            parent ? dynamic_cast<ZandrelBonus*>(parent->BonusController().ActiveBonus().Get()) : nullptr;
        if (!bonus) return nullptr;
        // Needs at least one child mask on the machine.
        return bonus->WatermarkPool()->StockOf(
            _slotGame->MaskManager()->Children().front()->StencilRefValue());
    }
};
DESCRIBED(ZandrelWatermarkReelVisibility, WatermarkReelVisibility);
DESCRIBED(ZandrelWatermarkPool, Engine::Component);

void ZandrelWatermarkPool::Initialize(const SlotGame& slotGame) {
    constexpr int WatermarksToCreatePerPool = 5;
    const std::string& machine = slotGame.MachineName();
    for (const std::int32_t stencilRef : {100, 101, 102, 103}) {
        const auto findIn = [&](const std::string& bundle) {
            return slotGame.AssetLoader()->LoadComponent<ZandrelSymbolWatermark>(
                bundle, bundle + "/Symbols/Prefabs/Watermark_" + std::to_string(stencilRef), true, false);
        };
        const auto* original = findIn(machine + "Bonus");
        // The second place to look is the machine's name with its last letter replaced by `b`:
        // `Xa` gives `Xb`.
        if (!original) original = findIn(machine.substr(0, machine.size() - 1) + "b");
        if (original)
            _pools.try_emplace(stencilRef, *original, Host(), WatermarksToCreatePerPool);
        else
            Engine::LogError("Cannot load Watermark prefab.");
    }
}

WatermarkStock* ZandrelWatermarkPool::StockOf(std::int32_t stencilRef) {
    // `find` adds no entry, so a value whose prefab was not found gives null.
    const auto found = _pools.find(stencilRef);
    return found == _pools.end() ? nullptr : &found->second;
}

void ZandrelWatermarkPool::CleanUp() {
    for (auto& [stencilRef, stock] : _pools) stock.CleanUp();
}

}  // namespace Slots
