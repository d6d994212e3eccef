/*
 * Runs the wheel bonus from the spin result to the payout. SetResult translates the spin service's
 * indices into the wheel's own prize, BonusStart shows the overlay, and the overlay's callbacks
 * lead on to BonusEnd. SetResult has to come before BonusStart, because the later steps share its
 * Result and _prize. The wheel only displays the prize: what is paid comes from the current spin
 * result. BonusEnd leads to Finish, either directly or by way of the end dialog.
 */
#include "game/bonuses/wheels/WheelSpinBonus.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/wheels/WheelSpinBonusConfig.h"
#include "game/bonuses/wheels/WheelSpinBonusWheelOverlay.h"
#include "game/core/text/Format.h"
#include "game/features/large_symbols/LargeSymbolSwapFeature.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/FreeSpinsEndDialog.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/MathModelRepository.h"
#include "game/slot/BonusController.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/Multipliers.h"
#include "game/ui/dialogs/OverlayManager.h"

namespace Slots {

DESCRIBED(WheelSpinBonus, SimpleBonus);

// Nothing else here refers to these two objects. They exist for what their constructors do with
// the config, the result and the bonus that they tie together.
static const FeatureMappingAttribute<WheelSpinBonusConfig, WheelSpinBonus> wheelSpinMapping;
static const ClaimsBonus<WheelSpinBonus> wheelSpinClaim(BonusStep::WheelSpin,
                                                        &SpinModel::SpinResult::WeightedTieredBonusResult,
                                                        &WheelSpinBonus::SetResult);

void WheelSpinBonus::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                                std::shared_ptr<BaseMachineConfig> config) {
    _slotGame = &slotGame;
    _mathModel = std::move(mathModel);
    // The cast is unchecked, so the config has to be of the type that wheelSpinMapping pairs with
    // this bonus.
    _wheelSpinBonusConfig = std::static_pointer_cast<WheelSpinBonusConfig>(config);
}

void WheelSpinBonus::SetResult(const std::shared_ptr<SpinModel::WeightedTieredBonusResult>& result) {
    Result = *result;
    // Cleared first, so that a result which fails one of the checks below can't show the prize of
    // an earlier spin.
    _prize.reset();
    if (!_slotGame->Config()->GetBonusConfig<FreeSpinBonusConfig>())
        return Engine::LogError("Could not find a free spin bonus config!");
    if (!Result.TierIndex || !Result.RewardIndex)
        return Engine::LogError("The spin result did not have a reward index passed back!");
    try {
        // Either lookup throws for an unknown index. _prize then stays empty, and BonusStart goes
        // straight to BonusEnd.
        _prize = _wheelSpinBonusConfig->SpinServiceRewardMapping()[*Result.TierIndex][*Result.RewardIndex];
    } catch (const std::out_of_range& error) {
        Engine::LogError(error.what());
    }
}

// ---- The wheel. If its prize is unknown, the wheel is left out and the prize is paid all the same ----

void WheelSpinBonus::BonusStart() {
    const std::string& machine = _slotGame->MachineName();
    AudioManager& audio = *AudioManager::Instance();
    audio.FadeActiveAudioStyle(0.5f, eAudioEventId::Stinger);
    audio.MusicStop();
    // The overlay is loaded for the first bonus and kept for later ones. If loading fails, the
    // next bonus tries again.
    if (!_wheelSpinOverlay)
        if (const auto* prefab = _slotGame->AssetLoader()->LoadComponent<WheelSpinBonusWheelOverlay>(
                machine, machine + "/GameVisuals/Prefabs/BonusWheel")) {
            _wheelSpinOverlay = &MakePart(*prefab);
            _wheelSpinOverlay->Initialize(*_slotGame, Tied(this, [this] { OnBonusWheelStopped(); }),
                                          Tied(this, [this] { OnBonusWheelDismissed(); }));
        }
    // Past this line TierIndex has a value too, since SetResult fills _prize only when both
    // indices are there.
    if (!_wheelSpinOverlay || !_prize) return BonusEnd();

    audio.TriggerThemedMusic("Music", machine, "Bonus");
    Play("02_wheel_intro");
    _wheelSpinOverlay->Host().SetActive(true);
    _wheelSpinOverlay->ShowBonusWheel(*Result.TierIndex, *_prize);
}

void WheelSpinBonus::OnBonusWheelStopped() {
    // The overlay calls this before it waits for its dismiss time, so JackpotOverlay can still
    // change how long the wheel stays.
    if (const auto& spin = _slotGame->CurrentSpinResult(); spin && spin->JackpotResult) {
        _wheelSpinOverlay->JackpotOverlay(true);
        Play("03_c_fireworks");
    }
    Play("03_b_wheel_hit");
}

void WheelSpinBonus::OnBonusWheelDismissed() {
    _wheelSpinOverlay->JackpotOverlay(false);
    _wheelSpinOverlay->Host().SetActive(false);
    AudioManager::Instance()->MusicStop();
    OverlayManager::Instance()->GoOnInView(*_slotGame, Tied(this, [this] { BonusEnd(); }));
}

// ---- The prize ----

void WheelSpinBonus::BonusEnd() {
    const auto spin = _slotGame->CurrentSpinResult();
    // Comes before Finish, so that the listener for StartNewBonus is in place when the free spins
    // begin. A multiplied bet in the same result is still shown and paid afterwards.
    if (spin && spin->FreeSpinBonusResult) PrepareFreeSpins();
    const auto prize = spin ? spin->MultipliedBetResult : nullptr;
    if (prize && prize->TotalPayout) return ShowBetPrize(prize->Multiplier.value_or(0), *prize->TotalPayout);
    if (prize) Engine::LogError("The total payout from the multiplied bet result is null!");
    if (!spin) Engine::LogError("The wheel has no spin result to end with");
    Finish(0);
}

void WheelSpinBonus::PrepareFreeSpins() {
    using namespace SpinModel;
    auto* const freeSpins = _slotGame->BonusFactory().GetAnyBonus<Slots::FreeSpinBonus>();
    const auto wheel = MathModelExtensions::GetEvaluation<WeightedTieredBonusEvaluation>(*_mathModel);
    if (freeSpins && _prize && wheel && HasAny(wheel->BonusTiers)) {
        // A tier beyond the math model becomes the nearest one: with 3 tiers, 5 turns into 2. The
        // reward index isn't clamped, and an unknown one finds no free spins.
        const int tier = std::clamp(*Result.TierIndex, 0, int(wheel->BonusTiers->size()) - 1);
        const auto& entries = (*wheel->BonusTiers)[tier]->Bonuses;
        // A negative index becomes a huge unsigned number, so the one comparison with the size
        // rejects it as well.
        const auto index = std::size_t(*Result.RewardIndex);
        const auto won =
            entries && index < entries->size()
                ? std::dynamic_pointer_cast<WeightedFreeSpinBonusWithRetrigger>((*entries)[index])
                : nullptr;
        if (!won)
            Engine::LogError(
                "There was a null reference where object expected. The wheel has no such free spins");
        else
            freeSpins->SetMathModel(MathModelRepository::GetMathModel(_slotGame->MachineName(),
                                                                      won->MathModelIdToSpin.value_or("")));
    }
    // Added even if no math model could be set above, so the large symbols don't depend on that
    // lookup.
    _slotGame->BonusController().StartNewBonus.Add(this, &WheelSpinBonus::BonusControllerOnStartNewBonus);
    Play("05_congrats_screen");
}

void WheelSpinBonus::BonusControllerOnStartNewBonus(IBonus* bonus) {
    if (!bonus) return;
    // Listens for one bonus only, or each later bonus would activate the large symbols again. A
    // null bonus leaves the listener in place.
    _slotGame->BonusController().StartNewBonus.RemoveListenersOf(this);
    OnFreeSpinsStarted();
}

void WheelSpinBonus::OnFreeSpinsStarted() {
    auto* const largeSymbols = _slotGame->FeatureFactory().GetFeature<LargeSymbolSwapFeature>();
    if (!largeSymbols) return;
    largeSymbols->Message = {{2}, 3};
    largeSymbols->Activate();
}

// Shows the win and finishes with the payout when the dialog is done. If the dialog can't be
// loaded, the payout is finished at once, so the player loses only the message.
void WheelSpinBonus::ShowBetPrize(int multiplier, std::int64_t payout) {
    const std::string text = Format("You won {0}x your bet!", multiplier);
    if (!EndDialog) {
        const std::string& machine = _slotGame->MachineName();
        const auto* prefab = _slotGame->AssetLoader()->LoadComponent<FreeSpinsEndDialog>(
            machine, machine + "/Dialogs/Prefabs/FreeSpinsEnd", true, false);
        if (!prefab) return Finish(payout);
        EndDialog = &MakePart(*prefab);
        EndDialog->Initialize(_slotGame, text);
        // Added only when the dialog is made. Adding it at each showing would play the sound
        // several times per click.
        if (auto* button = EndDialog->CloseButton())
            button->OnClick().Add(this, [this] {
                FreeSpinsDialog::PlaySound(EndDialog->ButtonUIAudioData(), *_slotGame,
                                           SlotGameEventType::None);
            });
    }
    // A dialog that is used again still has the text of the previous win.
    EndDialog->UpdateDialogDescriptionText(text);
    EndDialog->Host().SetActive(true);
    Play("05_congrats_screen");
    // Captures the payout by value, because the dialog calls this after ShowBetPrize has returned.
    const auto finished = [this, payout] {
        EndDialog->Host().SetActive(false);
        Finish(payout);
    };
    EndDialog->Show(std::uint64_t(payout), Tied(this, finished), nullptr);
}

void WheelSpinBonus::Play(const char* suffix) const {
    AudioManager::Instance()->TriggerThemedOneShot("bonus_scatter", _slotGame->MachineName(), suffix);
}

}  // namespace Slots
