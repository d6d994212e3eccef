/*
 * Runs the vault dialog from the offer to its closing, steered by `state` and `_isClosing`. `Show`
 * fills in the amount and the price, and `Buy` starts the purchase and blocks closing until its
 * answer arrives. A usable receipt goes through `TakeReceipt`, which fixes the amount and starts
 * the show. `Tap` then steps through `kKnocks`, while the states entered by the animator reveal
 * the amount and, at the end, report `finished` and dismiss the dialog.
 */
#include "game/retention/vault/VavurPrompt.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/backend/events/GSVavurUtils.h"
#include "game/backend/events/PurchaseRecords.h"
#include "game/core/events/AnimatorStates.h"
#include "game/core/json/Record.h"
#include "game/core/text/Format.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/machine_view/TopBarController.h"
#include "game/retention/SpecialPurchase.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/player/Credit.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/player/SlotsGSVavurData.h"
#include "game/state/player/VavurEngine.h"
#include "game/state/social/LeagueConfig.h"
#include "game/store/purchase/PurchaseReceipt.h"
#include "game/ui/dialogs/AfterDialog.h"
#include "game/ui/dialogs/LobbyNews.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(VavurPrompt, Overlay);

namespace {

constexpr const char *s_SoundVavurShowWindow = "vault_01window_popup_event",
                     *s_SoundVavurWindowLoop = "vavur_window_popup_loop_event",
                     *s_StartHatch01 = "vavur_hatch_egg_01_button_event",
                     *s_StartHatch02 = "vault_07b_vault_appears_to_open_event",
                     *s_HatchLoop01 = "vault_08a_background_loop01_event",
                     *s_FinalCollect = "vault_13_collect_button_event";

struct Knock {
    const char *sound, *nextLoop, *animation;
};
// `Tap` picks the row by the distance of `state` from `Tap1`, so the rows must stay in the order
// of the enum, one for each state from `Tap1` to `Tap3`.
constexpr Knock kKnocks[] = {
    {"vault_09_first_tap_vault_event", "vault_08b_background_loop02_event", "Tap1"},
    {"vault_10_second_tap_vault_event", "vault_08c_background_loop03_event", "Tap2"},
    {"vault_11_third_tap_open_vault_event", "vault_12_end_screen_loop_event", "Purchase"}};

// Dereferences without a check: the player's vault must exist before this is called.
VavurEngine& TheVault() { return *TheGameState().VavurEngine; }

// Gives the coins only if the data holds exactly one product with an amount above zero. Empty data
// yields nothing without a log entry; other unusable data is logged first.
std::optional<std::int64_t> EarnedCoinsIn(const std::string& customData) {
    if (customData.empty()) return {};
    std::vector<GSVavurProductData> bought;
    try {
        bought = FromJson<GSVavurReceipt>(customData).supplementalInfo;
    } catch (const std::exception& error) {
        // `bought` is still empty here, so a parsing error also fails the check below and is
        // logged a second time with the data itself.
        Engine::LogError(error.what());
    }
    if (bought.size() == 1 && bought[0].earnedCoins > 0) return bought[0].earnedCoins;
    // The number tells the cases apart: 2 means a single product without coins, 1 means no product
    // or several.
    Engine::LogError(Format("Invalid vavurProductData{0}: {1}", bought.size() == 1 ? 2 : 1, customData));
    return {};
}

// Resets the vault at once, as the backend has done. The data of the next vault may arrive later.
void BeginNewVault() {
    // The start value returned by the reset is also written to the player state, if there is one,
    // so that both agree until new data arrives.
    const std::int64_t start = TheVault().ResetVavurValue();
    if (const auto& player = SlotsGSPlayerState::CurPlayerState) player->VavurCoins = start;
    TheGameState().FirstVavurFullNotification = true;
    SlotsGSPlayerState::WasUpdated();
    GSVavurUtils::GetVavurData([](bool) { SlotsGSVavurData::WasUpdated(); });
}

}  // namespace

// ---- The offer ----

void VavurPrompt::OverlayAwake() {
    CloseButton->OnClick().Add(this, &VavurPrompt::CloseDialog);
    BuyButton->OnClick().Add(this, &VavurPrompt::Buy);
    PurchaseCloseButton->OnClick().Add(this, &VavurPrompt::Collect);
    EggButton->OnClick().Add(this, &VavurPrompt::Tap);
    HearStateEntries(*Animator, this, &VavurPrompt::OnState);
}

void VavurPrompt::Show(std::function<void()> onFinished, std::function<void()> onPurchased,
                       UIAction uiAction) {
    finished = std::move(onFinished);
    purchased = std::move(onPurchased);
    // Must be read before the location changes, because `CloseDialog` returns to it.
    _startingLocation = TheGameState().CurrentLocation;
    TheGameState().ChangeLocation(GameLocation::Vault, uiAction);
    AudioManager::Instance()->LoadAudioEventSet(aes, true);

    const std::int64_t total = TheVault().GetCurrentVavurValueWithLeagueBonus();
    ValueText->SetText("0");
    _rewardSubtotalEvent(TheVault().CurrentBaseVavurValue);
    _rewardTotalEvent(total);
    PurchaseValueText->SetText(ToText(total, "n0"));
    BodyText->SetText("Vault Total:");
    if (TheVault().IsFull()) _story->SetText(_fullText);
    ShowPrice();

    PlayVaultAudioOneShot(s_SoundVavurShowWindow);
    PlayVaultAudioLooped(s_SoundVavurWindowLoop);
    Animator->Play("Show");
}

void VavurPrompt::ShowPrice() {
    const auto sold = StoreData::Instance().SlotsProductForShortCode(TheVault().ShortCode, true);
    // Both the product for the vault's short code and the product list are needed. `sold` is
    // dereferenced only further down, after the early return for a missing product.
    const bool canBeBought = sold && GlobalData::Instance()->HasProducts();
    BuyButton->SetInteractable(canBeBought);
    if (!canBeBought)
        return PurchaseInfoText->SetText(
            "Unfortunately your Vault cannot be opened right now. Please try again later.");
    const auto& rules = SlotsGSVavurData::CurrentVavur;
    PurchaseInfoText->SetText(GlobalData::Instance()->GetProductPriceString(
        sold->Product.get(), rules ? std::optional(rules->price) : std::nullopt));
}

// ---- Buying ----

void VavurPrompt::Buy() {
    // A press during a running purchase, after a successful one or while the dialog closes only
    // makes the button sound.
    if (state != State::ReadyForPurchase || _isClosing) return PlayButtonPressSound();
    state = State::WaitingForIAP;
    // The amount is taken now and travels with the callback as a copy, because the vault has
    // already been reset when `TakeReceipt` uses the purchase.
    const SpecialPurchase purchase{TheVault().ShortCode, IAPEntryPoint::Vault,
                                   TheVault().GetCurrentVavurValueWithLeagueBonus()};
    purchase.Buy([dialog = Engine::Ref(this), purchase](const auto& receipt, bool isPaid) {
        // A receipt resets the vault even if the dialog has gone meanwhile; that is why this
        // stands before the check of `dialog`.
        if (receipt) BeginNewVault();
        if (!dialog) return;
        // Has to be set before anything below, since `CloseDialog` refuses to work in
        // `WaitingForIAP`. Without it, a paid purchase with no usable receipt would leave the
        // dialog open.
        dialog->state = State::ReadyForPurchase;
        if (receipt)
            dialog->TakeReceipt(purchase, *receipt);
        else if (isPaid)
            dialog->CloseDialog();
    });
}

void VavurPrompt::TakeReceipt(const SpecialPurchase& purchase, const PurchaseReceipt& receipt) {
    const auto earned = EarnedCoinsIn(receipt.CustomData);
    if (!earned) {
        // The vault is paid and booked, so its amount must not be offered again.
        purchase.ReportError("Vault data is null");
        Settle();
        CloseDialog();
        return Overlays::ShowPaidPurchasePrompt();
    }
    purchase.ReportSuccess(receipt);
    // An amount in the receipt takes precedence. Only without one is the product's amount used,
    // and then the league's bonus is added here.
    BoughtVavurCoins =
        receipt.CoinsAwarded().value_or(WithLeagueBonus(*earned, LeagueBenefitType::STORE_BONUS));
    state = State::Tap1;
    if (_leaguesBannerObject) _leaguesBannerObject->SetActive(false);
    StartRoutine(PauseMusicSoon());
    PlayVaultAudioOneShot(s_StartHatch01);
    PlayVaultAudioOneShot(s_StartHatch02);
    PlayVaultAudioLooped(s_HatchLoop01);
    Animator->Play("ShowEgg");
}

Engine::Routine VavurPrompt::PauseMusicSoon() {
    co_await Engine::Seconds(1);
    // Asked before pausing, because afterwards it could no longer be told whether music had been
    // playing. The flag makes `OnDestroyed` resume only what was stopped here.
    const bool isMusicPlaying = AudioManager::Instance()->IsMusicPlaying();
    _hasPausedMusic = AudioManager::Instance()->PauseMusicForSounds() && isMusicPlaying;
}

// ---- Breaking it open ----

void VavurPrompt::Tap() {
    PlayButtonPressSound();
    if (state < State::Tap1 || state > State::Tap3 || _isClosing) return;
    // In `Tap2`, for example, the index is 1: the second row is played and the state becomes
    // `Tap3`. The tap after that uses index 2 and reaches `Purchase`, where further taps only make
    // the button sound.
    const Knock& knock = kKnocks[int(state) - int(State::Tap1)];
    PlayVaultAudioLooped(knock.nextLoop);
    PlayVaultAudioOneShot(knock.sound);
    state = State(int(state) + 1);
    Animator->Play(knock.animation);
    if (state == State::Purchase && purchased) purchased();
}

void VavurPrompt::OnState(const Engine::StateInfo& entered) {
    // The names compared here must match the states in the animator; otherwise the amount is not
    // revealed or the dialog is never dismissed.
    if (entered.IsName("PurchaseFinished")) {
        if (_leaguesBannerObject) _leaguesBannerObject->SetActive(true);
        PurchaseValueText->SetText(ToText(BoughtVavurCoins.value_or(0), "n0"));
        _purchaseTotalEvent();
        LobbyNews::Instance()->Seen();
    } else if (entered.IsName("HideFinished")) {
        // The dismissal is completed here, after the animation that `CloseDialog` has started.
        if (finished) finished();
        DidDismiss();
    }
}

// ---- Closing ----

void VavurPrompt::Collect() {
    PlayVaultAudioOneShot(s_FinalCollect);
    TheGameState().UpdateVavurData();
    CloseDialog();
}

void VavurPrompt::OverlayUpdate() {
    if (TakeBackKey()) CloseDialog();
}

void VavurPrompt::CloseDialog() {
    constexpr int kFlyingCoins = 50;
    // The state is tested first, so that a refused call during a purchase does not set
    // `_isClosing`. The exchange sets the flag and returns its old value, so a second call ends
    // here and the sounds, the animation and the coins are not started twice.
    if (state == State::WaitingForIAP || std::exchange(_isClosing, true)) return;
    StopVaultLoopingAudio(_loop);
    PlayButtonPressSound();
    PlayHideSound();
    StartRoutine(HideWorldObjectsAfterDelay());
    Animator->Play("Hide");
    WillDismiss();
    TheGameState().ChangeLocation(_startingLocation, UIAction::Button);
    LobbyNews::Instance()->Seen();
    // `BoughtVavurCoins` is set only by a usable receipt, so leaving the offer without buying lets
    // no coins fly.
    if (auto* bar = Engine::TheWorld().FindComponent<TopBarController>(); bar && BoughtVavurCoins)
        bar->AnimateCoins(kFlyingCoins);
}

// In a machine, the coins of the vault are also counted up in the win panel.
static const AfterDialog<GameViewUIController, VavurPrompt> countTheVaultAsAWin([](GameViewUIController& view,
                                                                                   const VavurPrompt& prompt,
                                                                                   auto) {
    // Empty when nothing was bought, so such a dialog adds nothing to the win panel.
    if (prompt.BoughtVavurCoins) view.Wins()->PayoutCoins(*prompt.BoughtVavurCoins, true);
});

// Stops the sounds here, because the scene can close without closing the prompt first.
void VavurPrompt::OnDestroyed() {
    // The audio manager may already be gone when the scene is torn down, and both calls below need
    // it.
    if (AudioManager::InstanceIsNull()) return;
    StopVaultLoopingAudio(_loop);
    if (_hasPausedMusic) AudioManager::Instance()->MusicUnPause();
}

// ---- Sounds: one loop at a time ----

void VavurPrompt::PlayVaultAudioOneShot(std::string name) { AudioManager::Instance()->TriggerOneShot(name); }

void VavurPrompt::PlayVaultAudioLooped(std::string name) {
    // Stores the new name and stops the sound with the old one before the new loop starts. On the
    // first call the old name is empty, which `StopVaultLoopingAudio` ignores.
    StopVaultLoopingAudio(std::exchange(_loop, name));
    AudioManager::Instance()->TriggerLoopedSFX(name);
}

void VavurPrompt::StopVaultLoopingAudio(std::string name) {
    if (!name.empty()) AudioManager::Instance()->StopSound(name);
}

}  // namespace Slots
