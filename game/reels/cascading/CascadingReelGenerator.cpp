/*
 * Builds the reels and cells of a cascading machine from its layout configuration, then shows an
 * opening window chosen to pay nothing. The order matters: cells are added before the manager is
 * initialized, because a reel takes its rows from them, and the stops are chosen afterwards, when
 * strips and indexes are in place.
 */
#include "game/reels/cascading/CascadingReelGenerator.h"

#include "engine/scene/Content.h"
#include "game/core/text/Format.h"
#include "game/reels/CascadingReelWindowConfig.h"
#include "game/reels/IMachine.h"
#include "game/reels/StopsThatPayNothing.h"
#include "game/reels/cascading/CascadingReel.h"
#include "game/reels/cascading/CascadingReelManager.h"
#include "game/reels/cascading/CascadingReelSymbolPlaceholder.h"

namespace Slots {

void CascadingReelGenerator::Generate(IMachine& slotGame, CascadingReelManager& manager,
                                      const std::shared_ptr<SpinModel::WeightedReelSet>& reelSet,
                                      const std::shared_ptr<CascadingReelWindowConfig>& reelWindowConfig) {
    std::vector<CascadingReel*> reels;
    for (const auto& layout : reelWindowConfig->ReelLayouts()) {
        const std::size_t index = reels.size();
        auto& reel = *reels.emplace_back(&manager.GetReelPlaceholder(index).Add<CascadingReel>());
        reel.Initialize();
        for (std::size_t row = 0; row < layout->VisibleSymbols(); ++row) {
            auto& cell = Engine::Content::Copy(layout->SymbolPlaceholders()[row]->SymbolPlaceholderPrefab(),
                                               &manager.GetSymbolPlaceholder(index, row));
            cell.Host().SetName(Format("Symbol_{0}_{1}", index, row));
            // Cells are added from top to bottom, and this order defines their rows.
            reel.AddChild(&cell);
        }
    }
    manager.Initialize(slotGame, reelSet, reelWindowConfig, reels);

    std::vector<ReelInWindow> windows;
    // The windows refer to the reels' own strips without copying them, so the strips must not
    // change before the stops are chosen.
    for (const auto* reel : reels) windows.push_back({reel->ReelStrip(), reel->SymbolHeight()});
    const auto stops = StopsThatPayNothing(*slotGame.MathModel(), windows);
    // The stops are in the order of `reels`, so each reel's index has to equal its place in that
    // list.
    for (auto* reel : reels) reel->ResetSymbols(std::uint32_t(stops[reel->Index()]));
}

}  // namespace Slots
