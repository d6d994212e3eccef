#pragma once

#include "game/bonuses/SimpleBonus.h"
#include "game/bonuses/wheels/VedozOvAzazovAudioController.h"
#include "game/slot/ReelResultInfo.h"
#include "game/spin_service/model/Wheels.h"

namespace Slots {

class GameViewUIController;
class VedozOvAzazovLookUpIndicator;

// The wheel above the reels. The camera moves up to it, the player starts it with the spin button, and the
// wedge on which it stops pays a multiple of the bet.
class VedozOvAzazovBonus : public SimpleBonus {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    void SetResult(const std::shared_ptr<SpinModel::VedozOvAzazovResult>& result) { Result = *result; }
    void BonusStart() override;
    void BonusEnd() override;
    bool IsPaused() const override { return false; }

    // ---- With the machine's view ----

    void HoldButtonsDuringIntro(GameViewUIController& view);
    void TakeSpinButton(GameViewUIController& view);
    void DidSpinWheel() { _didUserStartSpin = true; }
    Engine::Event<> OnWheelDidStop;

private:
    void FindWheel(const SpinModel::MathModel& mathModel);
    Engine::Routine AnimateBonus();
    Engine::Routine OnBonusWheelLand();
    ReelsResultType GetWheelResultType() const;
    // Without an amount, the win of the reels counts.
    ReelsResultType GetVedozOvAzazovPayoutType(std::optional<std::int64_t> winAmount) const;
    std::int64_t Payout() const { return Result.TotalPayout.value_or(0); }

    SpinModel::VedozOvAzazovResult Result;
    std::shared_ptr<VedozOvAzazovBonusConfig> _config;
    std::unique_ptr<VedozOvAzazovAudioController> _audioController;
    Engine::Ref<VedozOvAzazovCameraController> _cameraController;
    Engine::Ref<VedozOvAzazovBonusWheel> _wheel;
    Engine::Ref<VedozOvAzazovLookUpIndicator> _lookUpIndicator;
    Engine::Ref<VedozOvAzazovBonusDialogEnd> _dialogEnd;
    bool _didUserStartSpin = false, _didUserCollect = false, _isBigWinVisible = false;
};

}  // namespace Slots
