#include "game/reels/ReelGenerator.h"

#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/IReelManagerOwner.h"
#include "game/reels/LegacyReel.h"
#include "game/reels/LinearReelNudgeMotion.h"
#include "game/reels/LinearReelSpinMotion.h"
#include "game/reels/RandomStackedSymbolReelBufferGenerator.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/TarvoReelMotions.h"
#include "game/slot/IAssetLoader.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/MathModel.h"

namespace Slots {
namespace {

std::shared_ptr<IReelBufferGenerator> BuildReelBufferGenerator(IReelManagerOwner& owner,
                                                               const ReelWindowConfig& reelWindowConfig,
                                                               const ReelLayoutConfig& reelLayoutConfig,
                                                               IReel& reel, std::size_t reelIndex) {
    const auto& byReel = reelWindowConfig.SymbolMaps();
    std::vector<SymbolMap> maps;
    if (reelIndex < byReel.size() && byReel[reelIndex]) maps = byReel[reelIndex]->SymbolMaps();
    if (reelLayoutConfig.BufferGeneratorName() == "RandomStackedSymbolReelBufferGenerator")
        return std::make_shared<RandomStackedSymbolReelBufferGenerator>(owner, reel, std::move(maps));
    return std::make_shared<ReelStripBufferGenerator>(owner, reel, std::move(maps));
}

}  // namespace

void ReelGenerator::Generate(IReelManagerOwner& owner, std::shared_ptr<SpinModel::WeightedReelSet> reelSet,
                             std::shared_ptr<ReelConfig>,
                             std::shared_ptr<ReelWindowConfig> reelWindowConfig) {
    IReelManager& manager = *owner.ReelManager();
    const auto animation = owner.Machine().AssetLoader()->LoadAsset<Engine::AnimatorController>(
        owner.Machine().MachineName(), _machineName + "/Reels/Animation/ReelBounceController");

    const auto& layouts = reelWindowConfig->ReelLayouts();
    const auto& nudges = reelWindowConfig->NudgeConfigs();
    for (std::size_t i = 0; i < layouts.size(); ++i) {
        const ReelLayoutConfig& layout = *layouts[i];
        auto& reel = manager.Host().AddChild("Reel_" + std::to_string(i)).Add<LegacyReel>();
        reel.Host().SetScale(layout.Scale());
        reel.Host().SetPosition(layout.Position());
        reel.Initialize(
            owner, std::uint32_t(i), reelSet->ReelStrips->at(i), layouts[i],
            std::make_unique<LinearReelSpinMotion>(owner, reel),
            BuildReelBufferGenerator(owner, *reelWindowConfig, layout, reel, i),
            std::make_unique<TarvoReelBounceMotion>(), std::make_unique<TarvoReelHitchMotion>(),
            i < nudges.size() ? std::make_unique<LinearReelNudgeMotion>(reel, nudges[i]) : nullptr);
        reel.Animator()->SetController(animation);
    }
    manager.ApplyReelSet(std::move(reelSet), false);
    for (const auto& reel : manager.Children()) reel->ReleaseCachedSymols();
}

}  // namespace Slots
