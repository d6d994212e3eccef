/*
 * Creates one reel object for each layout of the window, and gives it its strip, place, scale and
 * bounce animation. The strips and layouts are matched by index. When all reels exist, the manager
 * receives the reel set, and the reels release their cached symbols.
 */
#include "game/reels/ReelGenerator.h"

#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/IMachine.h"
#include "game/reels/IReelManager.h"
#include "game/reels/LegacyReel.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/StopsThatPayNothing.h"
#include "game/spin_service/model/MathModel.h"

namespace Slots {

void ReelGenerator::Generate(IReelManagerOwner& owner, std::shared_ptr<SpinModel::WeightedReelSet> reelSet,
                             std::shared_ptr<ReelConfig>,
                             std::shared_ptr<ReelWindowConfig> reelWindowConfig) {
    IReelManager& manager = *owner.ReelManager();
    const auto animation = owner.Machine().AssetLoader()->LoadAsset<Engine::AnimatorController>(
        owner.Machine().MachineName(), _machineName + "/Reels/Animation/ReelBounceController");

    const auto& layouts = reelWindowConfig->ReelLayouts();
    // This pass reads every strip with a checked access, so a set with fewer strips than layouts
    // throws before any reel is created.
    std::vector<ReelInWindow> reels;
    // Other owners have reels that do not pay by the machine's math model.
    for (std::size_t i = 0; i < layouts.size(); ++i)
        reels.push_back({reelSet->ReelStrips.value().at(i), layouts[i]->VisibleSymbols()});
    // Only the machine itself gets opening stops. For other owners the model is null and the list
    // of stops is empty, so the loop must test the model before it reads stops[i].
    const auto mathModel = &owner == &owner.Machine() ? owner.Machine().MathModel() : nullptr;
    const auto stops = mathModel ? StopsThatPayNothing(*mathModel, reels) : std::vector<std::int32_t>();
    for (std::size_t i = 0; i < layouts.size(); ++i) {
        const ReelLayoutConfig& layout = *layouts[i];
        auto& reel = manager.Host().AddChild("Reel_" + std::to_string(i)).Add<LegacyReel>();
        reel.Host().SetScale(layout.Scale());
        reel.Host().SetPosition(layout.Position());
        if (mathModel) reel.OpenAt(stops[i]);
        reel.Initialize(owner, std::uint32_t(i), reelSet->ReelStrips->at(i), layouts[i], *reelWindowConfig);
        reel.Animator()->SetController(animation);
    }
    // The set is moved away here, so it can't be used after this call.
    manager.ApplyReelSet(std::move(reelSet), false);
    for (const auto& reel : manager.Children()) reel->ReleaseCachedSymols();
}

}  // namespace Slots
