/*
 * Connects the scene of the daily wheel with the player's state, the backend, the shop and the
 * audio. `Started` fetches the data of both wheels and starts the music. The winner is not drawn
 * here: the daily one comes with the reply to `CollectDailySpin`, the premium one with the
 * purchase receipt, so `BuyPremium` has to succeed before the premium wheel asks `PickWinner`. A
 * note in the preferences marks a daily spin whose reply is missing, and `TellWhatWasLeft` settles
 * it later.
 */
#include "game/retention/daily_wheel/SlotsDailySpinManager.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/storage/Preferences.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/backend/ServerErrors.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/backend/events/PurchaseRecords.h"
#include "game/core/checks/KVNAssert.h"
#include "game/core/content/BundleManager.h"
#include "game/core/json/Record.h"
#include "game/core/text/Format.h"
#include "game/retention/SpecialPurchase.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/player/Credit.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/store/purchase/PurchaseReceipt.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/LobbyNews.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/widgets/FormatUtils.h"

namespace Slots {

DESCRIBED(DailySpinManager, Engine::Component);
DESCRIBED(SlotsDailySpinManager, DailySpinManager);

namespace {

constexpr const char *s_DailyNotificationSound = "slots_dailyspin_02_return_notify_level0{0}_event",
                     *s_PremiumOfferDeclined = "slots_paywheel_02_button_no_event",
                     *s_PremiumOfferAccepted = "slots_paywheel_03_button_buy_spin_event";
constexpr int s_MinDailyNotificationDay = 1, s_MaxDailyNotificationDay = 5;

// Reads the result of the paid spin from the receipt. Null stands for each failure: no data,
// unreadable data, a number of entries other than one, or an entry without a spin.
std::shared_ptr<GSDailySpinResponse> PremiumSpinIn(const std::string& customData,
                                                   const std::string& shortCode) {
    // The comma operator logs first and then yields `nullptr`, so each failure below fits in one
    // `return`.
    const auto fail = [&](const std::string& line) { return Engine::LogError(line), nullptr; };
    if (customData.empty()) return fail("No custom data: " + shortCode);
    std::vector<GSWheelProductData> bought;
    try {
        bought = FromJson<GSWheelReceipt>(customData).supplementalInfo;
    } catch (const std::exception& error) {
        // `bought` stays empty after this, so the test of its size below rejects unreadable data
        // as well.
        Engine::LogError(error.what());
    }
    if (bought.size() != 1) return fail("Invalid wheelProductData1: " + shortCode + "/" + customData);
    if (!bought[0].premium_spin) return fail("Invalid wheelProductData2: " + shortCode + "/" + customData);
    return bought[0].premium_spin;
}

// While the answer to a spin is missing, it holds when the player had spun before.
std::string OpenSpinKey() { return GameState::PadKey("UNANSWERED_DAILY_SPIN_" + OwnPlayerId()); }

// The null test has to come first, as the index is read from `spin`. A wheel with 8 wedges accepts
// the indexes 0 to 7.
bool NamesWedge(const GSDailySpinResponse* spin, const DailySpinData& wheel) {
    return spin && KVNAssert::MustBeValidIndex(spin->index, std::ssize(wheel.wedges), "Wedge index invalid");
}

std::string PriceTextOf(const std::string& shortCode) {
    const auto sold = StoreData::Instance().SlotsProductForShortCode(shortCode, true);
    std::optional<double> price;
    // A missing text and an empty one are treated alike, so the parser gets neither. `price` then
    // stays unset, and `GetProductPriceString` has to manage with the product alone.
    if (sold && !sold->PropertySetJson.value_or("").empty())
        if (const auto bundle = FromJson<GSCoinsPropertyData>(*sold->PropertySetJson).BUNDLE_CONFIG)
            price = bundle->price;
    return GlobalData::Instance()->GetProductPriceString(sold ? sold->Product.get() : nullptr, price);
}

}  // namespace

// ---- Entering and leaving the scene ----

void SlotsDailySpinManager::Started() {
    const GlobalData& published = *GlobalData::Instance();
    normalDailySpinData = published.GetData<NormalDailySpinData>(GlobalData::s_NormalDailySpinData_Values);
    premiumDailySpinData = published.GetData<PremiumDailySpinData>(GlobalData::s_PremiumDailySpinData_Values);
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    // The two days are taken together or not at all; if one is negative, both members keep the
    // values they had.
    if (player && player->previousConsecutiveDay >= 0 && player->currentConsecutiveDay >= 0) {
        previousConsecutiveDay = player->previousConsecutiveDay;
        currentConsecutiveDay = player->currentConsecutiveDay;
    }

    AudioManager& audio = *AudioManager::Instance();
    audio.UnloadAllTransientAudioEventSets();
    audio.LoadAudioEventSet(BundleManager::Instance()->LoadAsset<AudioEventSet>(SlotsUtils::AUDIOALL_BUNDLE,
                                                                                "Audio/AES_0_DailySpin"),
                            true);
    audio.FadeMusicOut();
    audio.TriggerMusic(s_DailyAudioMainLoop);
    // The days count from 0 and the sounds from 1: day 0 plays level 1, day 3 plays level 4, and
    // day 4 and later ones play level 5.
    const int day =
        std::clamp(currentConsecutiveDay + 1, s_MinDailyNotificationDay, s_MaxDailyNotificationDay);
    // `day` is captured by value because the callback may run after `Started` has returned.
    Overlays::HideCoverController(
        [day] { AudioManager::Instance()->TriggerOneShot(Format(s_DailyNotificationSound, day)); });
}

void SlotsDailySpinManager::Finished() {
    using namespace MasterSceneNames;
    SlotsUtils::LoadScenes(
        {std::string(s_Lobby_Hud), std::string(s_Lobby_Background), std::string(s_Lobby_Tiles)}, nullptr,
        true);
}

void SlotsDailySpinManager::ReturnToLoading() {
    SlotsUtils::LoadScene(std::string(MasterSceneNames::s_LoadingView));
}

void SlotsDailySpinManager::OnDestroyed() {
    // When the game shuts down, the audio manager may be gone before this component, and there is
    // nothing left to stop.
    if (!AudioManager::InstanceIsNull()) AudioManager::Instance()->StopAudioLoops();
}

// ---- The spins ----

std::string SlotsDailySpinManager::FormatWedgeValueText(const DailySpinWedge& wedge) const {
    std::string column;
    // Puts each character on a line of its own, for labels that run along a wedge: `25K` becomes
    // 2, 5 and K on three lines. The break goes before each character but the first, so none is
    // left at the end.
    for (const char letter : FormatUtils::AbbreviateValue(wedge.value, {.FormatValue = false}))
        (column += column.empty() ? "" : "\n") += letter;
    return column;
}

void SlotsDailySpinManager::PickWinner(const DailySpinData& data, WedgePicked finished) {
    // The wheels are told apart by address, so `data` must be the very object that this manager
    // holds, not a copy. `TakePremiumSpin` has already checked the index; without a purchase
    // `value()` throws.
    if (&data == premiumDailySpinData.get()) return finished(data.wedges.at(premiumWheelIndex.value()));
    // The time of the previous spin is noted before the request and flushed at once, so the note
    // outlives the app if it ends before the reply arrives.
    Engine::Preferences::SetInteger(OpenSpinKey(), SlotsGSPlayerState::CurPlayerState->lastDailySpin);
    Engine::Preferences::Flush();
    GSDailySpinUtils::CollectDailySpin(
        Engine::Tied(this, [this, finished](std::shared_ptr<GSDailySpinResponse> reply) {
            TakeDailySpin(reply.get(), finished);
        }));
}

void SlotsDailySpinManager::TakeDailySpin(const GSDailySpinResponse* reply, const WedgePicked& finished) {
    // Without a valid wedge `finished` is not called, so the wheel keeps turning behind the
    // prompt. The note stays in the preferences, and `TellWhatWasLeft` can still find out whether
    // the spin counted.
    if (!NamesWedge(reply, *normalDailySpinData))
        return Overlays::ShowLoadingFailedPrompt(ServerErrors::DailySpin, true, {}, ReturnToLoading);
    // These are set before `finished` runs, so that a listener can already ask for the bonuses of
    // this win.
    numberOfActiveFriends = reply->friendAmount;
    coinBonusFromFriends = reply->bonusAmount;
    coinBonusFromLeague = reply->leagueBonus;

    const DailySpinWedge& wedge = normalDailySpinData->wedges[reply->index];
    const std::int64_t forDay = normalDailySpinData->BonusOfDay(currentConsecutiveDay);
    // A wedge of 1000, 200 from friends, 300 for the day and 50 from the league make 1550. This
    // sum includes the league's bonus, unlike the total of the rewards bar.
    const std::int64_t won = wedge.value + coinBonusFromFriends + forDay + coinBonusFromLeague;
    Engine::Preferences::Delete(OpenSpinKey());  // written together with the news
    LobbyNews::Instance()->TellUnlessSeen({.coins = won});
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateBasicEvent("dailyWheel")
                                      .AddParameter("coinOut", won)
                                      .AddParameter("spinValue", wedge.value)
                                      .AddParameter("friendBonus", std::int64_t(coinBonusFromFriends))
                                      .AddParameter("consecutiveDayBonus", forDay)
                                      .AddParameter("consecutiveDayLoggedIn", currentConsecutiveDay)
                                      .AddParameter("leagueRankCoinBonus", coinBonusFromLeague));
    // Comes last, after the win is noted and dispatched, because the callback hands control back
    // to the wheel.
    finished(wedge);
}

// Settles a daily spin whose reply did not arrive. `CurPlayerState` must be loaded, as it is read
// without a test.
void SlotsDailySpinManager::TellWhatWasLeft() {
    const auto& player = *SlotsGSPlayerState::CurPlayerState;
    if (!Engine::Preferences::Has(OpenSpinKey())) return;
    // `PickWinner` noted the value from before the spin. If it was 5 and the player's state now
    // says 6, the spin was booked and its coins are told; if it is still 5, the note is just
    // dropped.
    const bool isBooked = player.lastDailySpin != Engine::Preferences::GetInteger(OpenSpinKey());
    // Deleted in both cases, so the same spin is not told twice.
    Engine::Preferences::Delete(OpenSpinKey());
    if (isBooked) LobbyNews::Instance()->Tell({.coins = player.lastDailySpinCoins});
}

// ---- The premium offer ----

bool SlotsDailySpinManager::CanSpinPremium() {
    // The first answer is kept, so products that arrive later do not change it. The data is tested
    // before its `shortCode` is read.
    if (!hasPremiumData)
        hasPremiumData =
            premiumDailySpinData && GlobalData::Instance()->HasProducts() &&
            StoreData::Instance().SlotsProductForShortCode(premiumDailySpinData->shortCode, false);
    return *hasPremiumData;
}

std::string SlotsDailySpinManager::GetText(DailySpinText text) const {
    // Reads the premium data without a test, so the texts should be requested after
    // `CanSpinPremium` has returned true.
    const std::string price = PriceTextOf(premiumDailySpinData->shortCode);
    if (text == DailySpinText::PremiumButton) return price;
    return Format("Spin the Premium Wheel with a guaranteed {0}x multiplier for {1}!",
                  premiumDailySpinData->multiplier, price);
}

void SlotsDailySpinManager::BuyPremium(std::function<void(bool)> finished) {
    const SpecialPurchase purchase{premiumDailySpinData->shortCode, IAPEntryPoint::PremiumWheel};
    // `purchase` and `finished` are captured by value, since the answer of the shop can come after
    // this method has returned.
    purchase.Buy(Engine::Tied(this, [this, purchase, finished](const auto& receipt, bool isPaid) {
        // Not paid: false lets the prompt open the offer again.
        if (!isPaid) return finished(false);
        // True is passed on after `TakePremiumSpin` has stored the index, which the premium wheel
        // needs as soon as it spins.
        if (receipt && TakePremiumSpin(purchase, *receipt)) return finished(true);
        // The spin is paid, but its result cannot be shown. The offer must not appear again.
        Settle();
        // `finished` is not called in this case, so the prompt stays answered while the scene is
        // left.
        OverlayManager::Instance()->GoOnInView(*this, [this] { Finished(); });
    }));
}

bool SlotsDailySpinManager::TakePremiumSpin(SpecialPurchase purchase, const PurchaseReceipt& receipt) {
    const auto spin = PremiumSpinIn(receipt.CustomData, purchase.shortCode);
    // Checked before anything is stored, so after a failure the index and the league's bonus keep
    // their old values.
    if (!NamesWedge(spin.get(), *premiumDailySpinData)) {
        purchase.ReportError("Wedge index invalid");
        return false;
    }
    premiumWheelIndex = spin->index;
    coinBonusFromLeague = spin->leagueBonus;
    // `purchase` is a copy, so the coins are set for the report below and do not reach the
    // caller's object.
    if (spin->result) purchase.coins = spin->result->value;
    purchase.ReportSuccess(receipt);
    return true;
}

// ---- Sounds ----

void SlotsDailySpinManager::EventOccurred(DailySpinEvent event, DailySpinPayload payload) {
    AudioManager& audio = *AudioManager::Instance();
    const auto play = [&audio](const char* sound) { audio.TriggerOneShot(sound); };
    const auto rank = payload.payoutClassificationType;
    switch (event) {
        using enum DailySpinEvent;
        case StartSpin:
            play("slots_dailyspin_03_button_spin_event");
            return play(payload.IsPremium ? "slots_paywheel_04_powering_up_event"
                                          : "slots_dailyspin_04_spin_powering_up_event");
        case FinishedSpin:
            // The rank counts from 0 and the sounds from 1: `LOWER_HALF` plays hit 1, `UPPER_HALF`
            // hit 2 and `MAX` hit 3.
            if (!payload.IsPremium)
                return audio.Trigger(Format("slots_dailyspin_07_wheel_hit0{0}_event", int(rank) + 1));
            // The premium wheel has two levels here, so both halves share level 1 and `MAX` plays
            // level 2.
            return audio.Trigger(Format("slots_paywheel_07_wheel_hit_level0{0}_event",
                                        rank == PayoutClassificationType::MAX ? 2 : 1));
        case CellHighlight: return;
        case CollectReward:
            // Collecting ends the looping sound of the premium win, while the daily win gets a
            // sound that fades it out.
            return payload.IsPremium ? audio.StopSound("slots_paywheel_08_looping_win_event")
                                     : play("slots_dailyspin_08_looping_win_fade_event");
        case ShowPremium:
            // The daily loop is stopped first, so that the two pieces of music do not overlap.
            audio.StopSound(s_DailyAudioMainLoop);
            audio.TriggerMusic(s_PremiumAudioMainLoop);
            return;
        case AcceptedPremiumOffer: return play(s_PremiumOfferAccepted);
        case DeclinedPremiumOffer: return play(s_PremiumOfferDeclined);
        case FireworkExploded: return play("slots_dailyspin_08_random_fireworks_event");
    }
}

}  // namespace Slots
