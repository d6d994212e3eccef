#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/slot/IFeature.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Slots {

class FlameGameController;
class FlameReelStripBufferGenerator;
namespace SpinModel {
struct FlameBonusResult;
}

// Shows the flame marks of each spin on the machine's reels, and owns the flame game, which the bonuses
// start.
class FlameFeature : public Engine::Component, public IFeature, public IPostSpinProcess {
public:
    using Result = std::shared_ptr<SpinModel::FlameBonusResult>;

    static FlameFeature& Of(const SlotGame& slotGame);  // throws for a machine without one

    bool IsActive() const override { return _isActive; }
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    void Activate() override;
    void Deactivate() override { _isActive = false; }

    void SetFlameReelResult(Result result);  // null for no marks
    void CleanupFlameReelResult();

    Slots::FlameGameController& FlameGameController() const { return *_flameGameController; }
    void StartFlameFeature(Result featureResult, std::function<void()> finishAction);

    // As a step after a paid spin, the feature starts the bonus that the spin has queued.
    bool ShouldExecute() const override;
    void SetupForExecution() override;
    void Execute() override;

private:
    Engine::Routine FeatureSequence(Result result, std::function<void()> finishAction);

    Engine::Ref<SlotGame> _slotGame;
    Engine::Ref<Slots::FlameGameController> _flameGameController;
    std::vector<std::shared_ptr<FlameReelStripBufferGenerator>> _generators;  // by reel
    FreeSpinsInPlay _freeSpins;
    Result _featureResult;
    bool _isActive = false;
};

}  // namespace Slots
