#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/bonuses/free_spins/FreeSpinBonus.h"
#include "game/features/FeatureMappingAttribute.h"
#include "game/features/multipliers/PaylineSymbolMultiplierPresentation.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/TarvoAnimation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/BonusController.h"
#include "game/slot/IAssetLoader.h"
#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/Multipliers.h"

namespace Slots {

class CombinedMultiplierFeatureConfig : public BaseMachineConfig {
public:
    std::int32_t SymbolCountToTriggerAnimation() const { return _symbolCountToTriggerAnimation; }

private:
    std::int32_t _symbolCountToTriggerAnimation = 0;  // so many multiplied wilds are celebrated
    AUTHORED(CombinedMultiplierFeatureConfig, _symbolCountToTriggerAnimation)
};
DESCRIBED(CombinedMultiplierFeatureConfig, BaseMachineConfig);

// In free spins the first wild of each reel gets one of the spin's multipliers. Enough of them on a spin that
// wins hold the bonus for the machine's celebration, its template "BonusWater".
class CombinedMultiplierFeature : public Engine::Component, public IFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig> config) override {
        _slotGame = &slotGame;
        _config = std::static_pointer_cast<CombinedMultiplierFeatureConfig>(config);
        slotGame.StateChanged.Add(this, &CombinedMultiplierFeature::HandleSlotGameStateChanged);
        slotGame.ReelManager()->ReelsStarted.Add(this, &CombinedMultiplierFeature::HandleReelsStarted);
        slotGame.ReelManager()->ReelsStopped.Add(this, [this](const auto&) { HandleReelsStopped(); });

        const std::string& machine = slotGame.MachineName();
        const auto* celebration = slotGame.AssetLoader()->LoadComponent<TarvoAnimation>(
            machine, machine + "/Bonuses/FreeSpin/Prefabs/BonusWater", true, false);
        if (!celebration) return;
        _hippoCharacter = &Engine::Content::Copy(*celebration, &Host());
        _hippoCharacter->Initialize(slotGame);
        _hippoCharacter->OnPlayAnimationFinished.Add(this, &CombinedMultiplierFeature::ResumeFreeSpins);
    }

    bool IsActive() const override { return _isActive; }
    void Activate() override {
        Activated();
        _isActive = true;
    }
    void Deactivate() override {
        Deactivated();
        _isActive = false;
        ResetSymbols();
        if (_freeSpinBonus) _freeSpinBonus->StateChanged.RemoveListenersOf(this);
        _freeSpinBonus = nullptr;
        if (_hippoCharacter) _hippoCharacter->Host().SetActive(false);  // which resets it
    }
    Engine::Event<> Activated, Deactivated;

private:
    void HandleSlotGameStateChanged(SlotGame::SlotStates state) {
        if (state == SlotGame::SlotStates::Reset && _isActive) Deactivate();
        if (state != SlotGame::SlotStates::Bonus) return;
        auto* bonus = dynamic_cast<FreeSpinBonus*>(_slotGame->BonusController().NextOrActiveBonus().Get());
        if (!bonus || bonus == _freeSpinBonus.Get()) return;
        if (_freeSpinBonus) _freeSpinBonus->StateChanged.RemoveListenersOf(this);
        _freeSpinBonus = bonus;
        bonus->StateChanged.Add(this, &CombinedMultiplierFeature::FreeSpinBonusOnStateChanged);
        Activate();
    }

    void FreeSpinBonusOnStateChanged(FreeSpinStates state) {
        if (!_hippoCharacter) return;
        if (state == FreeSpinStates::Intro) _hippoCharacter->SetToIdle();
        if (state == FreeSpinStates::Outro) _hippoCharacter->Hide();
    }

    // ---- A spin ----

    void HandleReelsStarted() {
        ResetSymbols();
        _hasTriggeredBonuSound = false;
    }

    void ResetSymbols() {
        for (const auto& wild : std::exchange(_multipliedSymbols, {})) {
            if (!wild) continue;
            wild->FirstTimeAwardingActive.RemoveListenersOf(this);
            wild->Reset();
        }
    }

    // A spin without multipliers shows none.
    void BuildMessage() {
        const auto spin = _freeSpinBonus ? _freeSpinBonus->CurrentSpin() : nullptr;
        Message = spin ? spin->WeightedWindowMultiplierResult : nullptr;
    }

    void HandleReelsStopped() {
        BuildMessage();
        if (!_isActive || !Message || !Message->Multipliers) return;
        for (const auto& reel : _slotGame->ReelManager()->Children()) {
            const auto rows = reel->GetAllVisibleSymbolIndices("WILD");
            if (rows.empty() || _multipliedSymbols.size() >= Message->Multipliers->size()) continue;
            auto* wild = reel->VisibleSymbols()[rows[0]]->Get<PaylineSymbolMultiplierPresentation>();
            if (!wild) continue;
            wild->TriggerMultipliedAnimation((*Message->Multipliers)[_multipliedSymbols.size()].value_or(0));
            wild->FirstTimeAwardingActive.Add(this, &CombinedMultiplierFeature::OnFirstTimeAwardingActive);
            _multipliedSymbols.emplace_back(wild);
        }
        if (std::ssize(_multipliedSymbols) >= std::max(_config->SymbolCountToTriggerAnimation(), 1) &&
            SpinModel::HasAny(_freeSpinBonus->CurrentSpin()->PaylineResults))
            StartWildAnimation();
    }

    void OnFirstTimeAwardingActive() {
        if (!Message || std::exchange(_hasTriggeredBonuSound, true)) return;
        std::int32_t highest = 1;
        for (const auto& multiplier : *Message->Multipliers)
            highest = std::max(highest, multiplier.value_or(0));
        PlayWildMultiplierSound(*_slotGame, highest);
    }

    // ---- The celebration. The wilds show what it is about ----

    void StartWildAnimation() {
        if (!_hippoCharacter) return;
        GameViewUIController::Instance()->BottomBarController()->SetSpinButtonEnabled(false);
        _freeSpinBonus->Pause();
        _hippoCharacter->Animate();
        for (const auto& wild : _multipliedSymbols) wild->PlayWildMultiplierAnimations();
    }

    void ResumeFreeSpins() {
        const auto view = GameViewUIController::Instance();
        if (!_freeSpinBonus || !view) return;
        _freeSpinBonus->Resume();
        view->BottomBarController()->SetSpinButtonEnabled(true);
    }

    bool _isActive = false, _hasTriggeredBonuSound = false;
    std::shared_ptr<SpinModel::WeightedWindowMultiplierResult> Message;
    Engine::Ref<SlotGame> _slotGame;
    std::vector<Engine::Ref<PaylineSymbolMultiplierPresentation>> _multipliedSymbols;
    Engine::Ref<TarvoAnimation> _hippoCharacter;
    Engine::Ref<FreeSpinBonus> _freeSpinBonus;
    std::shared_ptr<CombinedMultiplierFeatureConfig> _config;
};
DESCRIBED(CombinedMultiplierFeature, Engine::Component);

static const FeatureMappingAttribute<CombinedMultiplierFeatureConfig, CombinedMultiplierFeature>
    combinedMultiplierMapping;

}  // namespace Slots
