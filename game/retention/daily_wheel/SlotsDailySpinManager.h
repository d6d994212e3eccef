#pragma once

#include <optional>

#include "game/retention/daily_wheel/DailySpinManager.h"

namespace Slots {

struct GSDailySpinResponse;
struct PurchaseReceipt;
struct SpecialPurchase;

// Connects the daily wheel with the game. The backend decides where both wheels stop, and the coins are in
// the wallet before the wheel has stopped.
class SlotsDailySpinManager : public DailySpinManager {
public:
    static constexpr const char *s_DailyAudioMainLoop = "slots_dailyspin_01_background_loop_event",
                                *s_PremiumAudioMainLoop = "slots_paywheel_01_background_loop_event";

    void Started() override;
    std::shared_ptr<NormalDailySpinData> GetNormalDailySpinData() override { return normalDailySpinData; }
    std::shared_ptr<PremiumDailySpinData> GetPremiumDailySpinData() override { return premiumDailySpinData; }
    int GetPreviousConsecutiveDay() const override { return previousConsecutiveDay; }
    int GetCurrentConsecutiveDay() const override { return currentConsecutiveDay; }
    bool DebugMode() const override { return false; }
    // Writes one character per line, because the text runs along the wedge.
    std::string FormatWedgeValueText(const DailySpinWedge& wedge) const override;

    void PickWinner(const DailySpinData& data, WedgePicked finished) override;
    int GetActiveFriendsCount() const override { return numberOfActiveFriends; }
    int GetCoinBonusFromFriends() const override { return coinBonusFromFriends; }
    std::int64_t GetCoinBonusFromLeague() const override { return coinBonusFromLeague; }

    bool CanSpinPremium() override;
    std::string GetText(DailySpinText text) const override;
    void BuyPremium(std::function<void(bool)> finished) override;

    void EventOccurred(DailySpinEvent event, DailySpinPayload payload = {}) override;
    void Finished() override;
    static void ReturnToLoading();
    static void TellWhatWasLeft();  // for each start: the game may have ended before the backend's answer

    void OnDestroyed() override;

private:
    void TakeDailySpin(const GSDailySpinResponse* reply, const WedgePicked& finished);
    bool TakePremiumSpin(SpecialPurchase purchase, const PurchaseReceipt& receipt);

    int currentConsecutiveDay = 0, previousConsecutiveDay = 0;
    std::shared_ptr<NormalDailySpinData> normalDailySpinData;
    std::shared_ptr<PremiumDailySpinData> premiumDailySpinData;
    int numberOfActiveFriends = 0, coinBonusFromFriends = 0;
    std::int64_t coinBonusFromLeague = 0;
    std::optional<int> premiumWheelIndex;  // the winning wedge of the spin that was bought
    std::optional<bool> hasPremiumData;
};

}  // namespace Slots
