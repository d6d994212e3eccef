/*
 * Builds a cabinet around a slot machine and connects it to the machine's events. Initialize
 * copies the cabinet, hands the machine to its drums, reel bank and lamps, and gives each reel a
 * camera that draws into the texture with the reel's index. Afterwards the feature only passes on
 * anticipation: the bank is told when a reel anticipates and when the reels have stopped.
 */
#include "engine/object/Described.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "game/features/stepper/StepperParts.h"
#include "game/machine_view/GameViewAudio.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"
#include "game/slot/anticipation/AnticipationManager.h"
#include "game/slot/paylines/PaylineManager.h"

namespace Slots {

class StepperEnvironmentConfig : public BaseMachineConfig {
public:
    Engine::Ref<Engine::Camera> PrefabReelStripCamera;
    Engine::Vector ReelStripCameraOffset;  // relative to the reel
    Engine::Ref<Engine::SceneObject> PrefabEnvironment;
    std::vector<std::shared_ptr<ReelLayoutConfig>> ReelLayouts;
    std::vector<std::shared_ptr<Engine::RenderTexture>> ReelRenderTextures;  // one for each reel

    AUTHORED(StepperEnvironmentConfig, PrefabReelStripCamera, ReelStripCameraOffset, PrefabEnvironment,
             ReelLayouts, ReelRenderTextures)
};
DESCRIBED(StepperEnvironmentConfig, BaseMachineConfig);

// Gives a machine the look of a mechanical cabinet. A camera films each reel, and the drums of the cabinet
// show these pictures. Winning lines are shown only once, one after another.
class StepperEnvironment : public Engine::Component, public IFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig> argConfig) override {
        // The cast is not checked. It relies on the mapping at the end, which pairs this config
        // type with the feature.
        const auto& config = static_cast<const StepperEnvironmentConfig&>(*argConfig);
        Host().SetWorldPosition({0, -50});
        if (auto* reelCamera = Engine::TheWorld().Find("Game/ReelCamera")) Engine::Destroy(reelCamera);

        Engine::SceneObject& cabinet = Engine::Content::Copy(*config.PrefabEnvironment, &Host());
        for (auto* drum : cabinet.GetAllInChildren<StepperReel>()) drum->Initialize(slotGame);
        // The bank must be found before the handlers below are added, because they use it without
        // a test for null.
        _reelBank = cabinet.GetInChildren<StepperReelBank>();
        auto* lamps = cabinet.GetInChildren<StepperPaylineController>();
        if (!_reelBank || !lamps) throw std::runtime_error("A cabinet needs its reel bank and its lamps");
        _reelBank->Initialize(slotGame);
        lamps->Initialize(slotGame);
        // A machine may have no anticipation manager. Then nothing here switches the anticipation
        // on, and the handler for the stopped reels only clears it again.
        if (const auto& anticipation = slotGame.AnticipationManager())
            anticipation->SubscribeReelAnticipating(this, &StepperEnvironment::HandleReelAnticipating);
        slotGame.ReelManager()->ReelsStopped.Add(this,
                                                 [this](const auto&) { _reelBank->HandleAnticipationOff(); });

        for (const auto& reel : slotGame.ReelManager()->Children()) {
            Engine::Camera& camera = Engine::Content::Copy(*config.PrefabReelStripCamera, &Host());
            // The reel's position is read once, so a camera does not follow a reel that is moved
            // later.
            camera.Host().SetWorldPosition(reel->Host().WorldPosition() + config.ReelStripCameraOffset);
            // Here at() throws if a reel's index has no texture: five reels with the indices 0 to
            // 4 need five textures.
            camera.SetTargetTexture(config.ReelRenderTextures.at(reel->Index()));
        }
        slotGame.PaylineManager()->SetPaylineAnimType(PaylineManager::PaylineAnimationType::FirstCycleOnly);
        if (const auto view = GameViewUIController::Instance()) view->Audio()->DelayMusicFade = 0;
    }

    // Only a flag to report: the cabinet is set up by Initialize and works the same in either
    // state.
    bool IsActive() const override { return _isActive; }
    void Activate() override { _isActive = true; }
    void Deactivate() override { _isActive = false; }

private:
    void HandleReelAnticipating(const AnticipationState&) { _reelBank->HandleAnticipationOn(); }

    Engine::Ref<StepperReelBank> _reelBank;
    bool _isActive = false;
};
DESCRIBED(StepperEnvironment, Engine::Component);

static const FeatureMappingAttribute<StepperEnvironmentConfig, StepperEnvironment> stepperMapping;

}  // namespace Slots
