/*
 * Sets up the reels that already exist in the scene. It pairs each reel with the layout and the
 * strip of the same index, chooses the opening stops for all of them together, and then
 * initializes them one by one. The reel set is applied last.
 */
#include "engine/object/Described.h"
#include "game/reels/IMachine.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/SceneReel.h"
#include "game/reels/ScrollingReelManager.h"
#include "game/reels/StopsThatPayNothing.h"
#include "game/spin_service/model/MathModel.h"

namespace Slots {

// The manager of reels that are part of a machine's scene, below its own object. See
// `DisableSlotGameGenerator`.
class SceneReelManager : public ScrollingReelManager {
public:
    using ScrollingReelManager::Initialize;
    void Initialize(IReelManagerOwner& owner, std::shared_ptr<SpinModel::WeightedReelSet> reelSet,
                    std::shared_ptr<Slots::ReelConfig> reelConfig,
                    std::shared_ptr<Slots::ReelWindowConfig> reelWindowConfig) override {
        _owner = &owner;
        SetReelConfig(std::move(reelConfig));
        Initialize();

        const auto reels = Host().GetAllInChildren<SceneReel>();
        const auto& strips = reelSet->ReelStrips.value();
        // Layouts and strips are looked up by the reel's index below. Surplus ones are ignored,
        // missing ones stop the setup before a reel is touched.
        if (!reelWindowConfig || reelWindowConfig->ReelLayouts().size() < reels.size() ||
            strips.size() < reels.size())
            throw std::runtime_error("Each reel below " + Host().Path() + " needs a layout and a strip");
        const auto& layouts = reelWindowConfig->ReelLayouts();

        std::vector<ReelInWindow> windows;
        for (std::size_t i = 0; i < reels.size(); ++i)
            windows.push_back({strips[i], layouts[i]->VisibleSymbols()});
        // Needs the strips and visible rows of all reels at once, so it comes before the loop that
        // initializes them.
        const auto stops = StopsThatPayNothing(*owner.Machine().MathModel(), windows);
        for (std::uint32_t i = 0; i < reels.size(); ++i) {
            // Has to come first, because `Initialize` already fills the window.
            reels[i]->OpenAt(stops[i]);
            reels[i]->Initialize(owner, i, strips[i], layouts[i], *reelWindowConfig);
        }
        // `strips` refers into the reel set, so the pointer is only given away after its last use.
        ApplyReelSet(std::move(reelSet), false);
    }
};
DESCRIBED(SceneReelManager, ScrollingReelManager);

}  // namespace Slots
