/*
 * Gives the multipliers of a free spin to wilds on the reels and may celebrate them. When the
 * reels stop, the wilds are matched with the multipliers from the first reel on. Enough of them
 * together with a winning payline start the celebration, which holds the bonus and locks the spin
 * button until its animation reports the end.
 */
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/features/multipliers/PaylineSymbolMultiplierPresentation.h"
#include "game/features/multipliers/WildMultiplierFeature.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/TarvoAnimation.h"
#include "game/machine_view/BottomBarController.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/Multipliers.h"

namespace Slots {

class CombinedMultiplierFeatureConfig : public BaseMachineConfig {
public:
    std::int32_t SymbolCountToTriggerAnimation() const { return _symbolCountToTriggerAnimation; }

private:
    std::int32_t _symbolCountToTriggerAnimation = 0;  // how many multiplied wilds start the celebration
    AUTHORED(CombinedMultiplierFeatureConfig, _symbolCountToTriggerAnimation)
};
DESCRIBED(CombinedMultiplierFeatureConfig, BaseMachineConfig);

// In free spins the first wild of each reel gets one of the spin's multipliers. If enough wilds have one and
// the spin wins, the machine's celebration is played (its template "BonusWater"), and the bonus waits for it.
class CombinedMultiplierFeature : public WildMultiplierFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override {
        WildMultiplierFeature::Initialize(slotGame, mathModel, config);
        _config = std::static_pointer_cast<CombinedMultiplierFeatureConfig>(config);

        const std::string& machine = slotGame.MachineName();
        const auto* celebration = slotGame.AssetLoader()->LoadComponent<TarvoAnimation>(
            machine, machine + "/Bonuses/FreeSpin/Prefabs/BonusWater", true, false);
        // Without the template the wilds still get their multipliers, and _hippoCharacter stays
        // null, which the other methods test for.
        if (!celebration) return;
        _hippoCharacter = &Engine::Content::Copy(*celebration, &Host());
        _hippoCharacter->Initialize(slotGame);
        _hippoCharacter->OnPlayAnimationFinished.Add(this, &CombinedMultiplierFeature::ResumeFreeSpins);
        _freeSpins.StateEntered.Add(this, [this](FreeSpinStates state) {
            if (state == FreeSpinStates::Intro) _hippoCharacter->SetToIdle();
            if (state == FreeSpinStates::Outro) _hippoCharacter->Hide();
        });
    }

    void Deactivate() override {
        WildMultiplierFeature::Deactivate();
        if (_hippoCharacter) _hippoCharacter->Host().SetActive(false);  // also resets its animator
    }

private:
    // The number of wilds multiplied so far is the index of the next multiplier, so the list has
    // to be empty when a spin's result is handled. With multipliers 2 and 3 and wilds on the
    // first, third and fifth reels, the first gets 2, the third gets 3 and the fifth gets none.
    void HandleReelsStopped(const SpinModel::SpinResult& spin) override {
        const auto& result = spin.WeightedWindowMultiplierResult;
        if (!result || !result->Multipliers) return;
        for (const auto& reel : _slotGame->ReelManager()->Children()) {
            const auto rows = reel->GetAllVisibleSymbolIndices("WILD");
            if (rows.empty() || _multipliedSymbols.size() >= result->Multipliers->size()) continue;
            Multiply(reel->VisibleSymbols()[rows[0]],
                     (*result->Multipliers)[_multipliedSymbols.size()].value_or(0));
        }
        // At least one multiplied wild is needed, even if the configured count is 0.
        if (std::ssize(_multipliedSymbols) >= std::max(_config->SymbolCountToTriggerAnimation(), 1) &&
            SpinModel::HasAny(spin.PaylineResults))
            StartWildAnimation();
    }

    // ---- The celebration, during which the wilds show their multipliers ----

    void StartWildAnimation() {
        // Leaves before anything is held or disabled, because only the end of the animation
        // releases the bonus and enables the button again.
        if (!_hippoCharacter) return;
        BottomBarController::Instance()->SetSpinButtonEnabled(false);
        // The hold comes before the animation, so that the release at its end always has a hold to
        // undo.
        _freeSpins.Hold();
        _hippoCharacter->Animate();
        for (const auto& wild : _multipliedSymbols) wild->PlayWildMultiplierAnimations();
    }

    // Undoes both steps of StartWildAnimation. The end of the animation can arrive when the bonus
    // or the bottom bar no longer exists, so both are tested first.
    void ResumeFreeSpins() {
        const auto bar = BottomBarController::Instance();
        if (!_freeSpins || !bar) return;
        _freeSpins.Release();
        bar->SetSpinButtonEnabled(true);
    }

    Engine::Ref<TarvoAnimation> _hippoCharacter;
    std::shared_ptr<CombinedMultiplierFeatureConfig> _config;
};
DESCRIBED(CombinedMultiplierFeature, WildMultiplierFeature);

static const FeatureMappingAttribute<CombinedMultiplierFeatureConfig, CombinedMultiplierFeature>
    combinedMultiplierMapping;

}  // namespace Slots
