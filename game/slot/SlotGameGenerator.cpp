/*
 * Builds a machine in a fixed order from its configuration and the first reel set of its math
 * model. Generate first gets the reels, from the scene, from a cascading prefab or from the legacy
 * generator, and then initializes them and adds what depends on them. GeneratePaylines matches the
 * ways to win in the math model with the configured display times. The parts are handed to the
 * SlotGame, through which later steps find them.
 */
#include "game/slot/SlotGameGenerator.h"

#include "engine/scene/Content.h"
#include "game/reels/CascadingReelWindowConfig.h"
#include "game/reels/LegacyReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/ReelGenerator.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/cascading/CascadingReelGenerator.h"
#include "game/reels/cascading/CascadingReelManager.h"
#include "game/reels/masks/MaskGenerator.h"
#include "game/reels/masks/MaskManager.h"
#include "game/reels/visuals/GameVisualsGenerator.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/anticipation/AnticipationGenerator.h"
#include "game/slot/paylines/AllWaysConfig.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/slot/paylines/PaylinesConfig.h"
#include "game/spin_service/model/Wins.h"

namespace Slots {

void SlotGameGenerator::Generate() {
    const SlotGameConfig& config = *_slotGame.Config();
    // The machine starts on the first set, so the model must have at least one.
    const auto reelSet = _slotGame.MathModel()->ReelSets->front();

    std::vector<std::shared_ptr<MaskLayoutConfig>> maskLayouts;
    if (config.DisableSlotGameGenerator()) {
        // Checked here because the reels are used without a further test below.
        if (!_slotGame.ReelManager()) throw std::runtime_error("The machine's scene has no reels");
    } else if (const auto& cascading = config.CascadingReelWindowConfig()) {
        auto& reels = Engine::Content::Copy(cascading->CascadingReelWindowManagerPrefab(), &_slotGame.Host());
        // The manager is registered before the generator runs, which receives the machine as well
        // as the reels.
        _slotGame.SetReelManager(&reels);
        CascadingReelGenerator::Generate(_slotGame, reels, reelSet, cascading);
        _slotGame.SetMaskManager(&MaskManager::Attach(_slotGame));
        maskLayouts = cascading->MaskLayouts();
    } else {
        _slotGame.SetReelManager(&LegacyReelManager::Attach(_slotGame));
        _slotGame.SetMaskManager(&MaskManager::Attach(_slotGame));
        ReelGenerator(_slotGame.MachineName())
            .Generate(_slotGame, reelSet, config.ReelConfig(), config.ReelWindowConfig());
        maskLayouts = config.ReelWindowConfig()->MaskLayouts();
    }
    // Everything below needs the reels. If the scene contains them, they are only found here.
    _slotGame.ReelManager()->Initialize(_slotGame, reelSet, config.ReelConfig(), config.ReelWindowConfig());
    // The list is empty if the scene brought its own reels; the other two branches fill it from
    // their window configuration.
    MaskGenerator(_slotGame, maskLayouts).Generate();
    GameVisualsGenerator(_slotGame.Host(), _slotGame.VisualsManager(), config.GameVisualConfigs()).Generate();
    AnticipationGenerator(_slotGame, reelSet).Generate();
    GeneratePaylines();
    _slotGame.BonusFactory().BuildBonuses(config.BonusConfigs());
    _slotGame.FeatureFactory().BuildFeatures(config.FeatureConfigs());
}

// If a machine has several ways to win, the last of them decides how long its wins are shown.
void SlotGameGenerator::GeneratePaylines() {
    using MathModelExtensions::GetEvaluation;
    const SpinModel::MathModel& mathModel = *_slotGame.MathModel();
    const SlotGameConfig& config = *_slotGame.Config();
    // Shared by all ways to win. The lines may be null, as for all ways, but the times must exist.
    const auto initialize = [&](const auto& lines, const auto& times) {
        if (!times)
            throw std::runtime_error("The machine's configuration does not say how its wins are shown");
        PaylineManager& paylines = *_slotGame.PaylineManager();
        const auto& window = config.ReelWindowConfig();
        // A machine without a ReelWindowConfig passes an empty list of layouts.
        paylines.Initialize(window ? window->ReelLayouts() : std::vector<std::shared_ptr<ReelLayoutConfig>>(),
                            lines, times->DefaultPaylineCycleTime());
        paylines.SetCycleTime(times->DefaultPaylineCycleTime());
        paylines.SetShowAllPaylinesTime(times->ShowAllPaylinesTime());
    };
    // Fetched once, because the cascading case below uses the same lines; null if the model has no
    // payline evaluation.
    const auto lines = GetEvaluation<SpinModel::PaylineEvaluation>(mathModel);
    if (lines) initialize(lines, config.PaylinesConfig());
    // These tests are not exclusive. A model with paylines shown for 2 seconds and all ways shown
    // for 3 ends with 3.
    if (GetEvaluation<SpinModel::AllWaysEvaluation>(mathModel))
        initialize(std::shared_ptr<SpinModel::PaylineEvaluation>(), config.AllWaysConfig());
    if (GetEvaluation<SpinModel::CascadingPaylineEvaluation>(mathModel))
        initialize(lines, config.PaylinesConfig());
}

}  // namespace Slots
