/*
 * Copies a wheel onto the canvas of the dialogs and drives it by the states of the free spins.
 * When a result brings a multiplier of 2 or more, the free spins are held and the wheel spins. Its
 * callback restarts the motion time of the reels and releases the hold. Once the machine is left
 * or the feature destroyed, `_wheel` is empty and later states are ignored.
 */
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "game/features/multipliers/FreeSpinsMultiplierWheel.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/IReelManager.h"
#include "game/reels/ReelMotions.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"
#include "game/spin_service/model/Multipliers.h"

namespace Slots {

// Keeps the reels of a free spin with a multiplier spinning until a wheel has landed on that multiplier.
class FreeSpinsMultiplierWheelFeature : public Engine::Component, public IFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig> config) override {
        const std::string& machine = slotGame.MachineName();
        const auto* wheel = slotGame.AssetLoader()->LoadComponent<FreeSpinsMultiplierWheel>(
            machine, machine + "/Bonuses/FreeSpinsMultiplierWheel/Prefabs/BonusWheel");
        if (!wheel) throw std::runtime_error("it has no template BonusWheel");
        _wheel = &Engine::Content::Copy(*wheel, &slotGame.DialogCanvas()->Host());
        _wheel->Initialize(std::static_pointer_cast<FreeSpinsMultiplierWheelConfig>(config), slotGame);
        // The copy stays hidden until `Activate` or the first spin with a multiplier shows it.
        _wheel->Host().SetActive(false);
        _freeSpins.Follow(slotGame);
        _freeSpins.StateAssigned.Add(this, &Self::FreeSpinStateAssigned);
        SlotGod::SlotMachineExitedCallback.Add(this, &Self::SlotMachineExitedCallback);
    }

    bool IsActive() const override { return _isActive; }
    void Activate() override {
        _isActive = true;
        _wheel->Host().SetActive(true);
    }
    void Deactivate() override {}
    void OnDestroyed() override { SlotMachineExitedCallback(); }

private:
    using Self = FreeSpinsMultiplierWheelFeature;

    void FreeSpinStateAssigned(FreeSpinStates state) {
        if (!_wheel) return;
        if (state == FreeSpinStates::Spinning) _wheel->OnSpinningStart();
        if (state == FreeSpinStates::SpinningAfterResult) SpinForMultiplier();
        if (state == FreeSpinStates::SpinningFinished) _wheel->TriggerSpinningStop();
        if (state == FreeSpinStates::Outro) _wheel->Host().SetActive(false);
    }

    void SpinForMultiplier() {
        const auto& result = _freeSpins->CurrentSpin()->MultiplierResult;
        // An empty optional compares as less than 2, so a result without a number also returns
        // here, and the value read below exists.
        if (!result || result->Multiplier < 2) return;
        // From here on the free spins wait, and only `LetReelsLand` releases them. The callback of
        // the wheel must therefore arrive on each path.
        _freeSpins.Hold();
        _wheel->Host().SetActive(true);
        _wheel->SpinBonusWheel(*result->Multiplier, Engine::Tied(this, [this] { LetReelsLand(); }));
    }

    // Lets the reels land one after another, as if they had just started.
    void LetReelsLand() {
        // The reset comes before the release, so that the time spent waiting for the wheel does
        // not count as motion when the reels are let go.
        for (const auto& reel : _freeSpins->SlotGame().ReelManager()->Children())
            reel->SpinMotion()->ResetMotionTime();
        _freeSpins.Release();
    }

    // The wheel lies on the canvas of the dialogs, which outlives the machine.
    void SlotMachineExitedCallback() {
        // Both the exit of the machine and the destruction of this feature lead here. The exchange
        // empties the reference first, so the second call finds nothing to destroy.
        if (const auto wheel = std::exchange(_wheel, {})) Engine::Destroy(&wheel->Host());
    }

    bool _isActive = false;
    FreeSpinsInPlay _freeSpins;
    Engine::Ref<FreeSpinsMultiplierWheel> _wheel;
};
DESCRIBED(FreeSpinsMultiplierWheelFeature, Engine::Component);
static const FeatureMappingAttribute<FreeSpinsMultiplierWheelConfig, FreeSpinsMultiplierWheelFeature>
    multiplierWheelMapping;

}  // namespace Slots
