#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "game/retention/daily_wheel/DailySpinData.h"

namespace Engine {
class Picture;
}

namespace Slots {

enum class DailySpinEvent {
    StartSpin,
    FinishedSpin,
    CellHighlight,
    CollectReward,
    ShowPremium,
    AcceptedPremiumOffer,
    DeclinedPremiumOffer,
    FireworkExploded
};

// The rank of a wedge's value among all wedges of its wheel.
enum class PayoutClassificationType { LOWER_HALF, UPPER_HALF, MAX };

// Details of a wheel's event: which wheel it is and, once the wheel has stopped, how good the result is.
struct DailySpinPayload {
    bool IsPremium = false;
    PayoutClassificationType payoutClassificationType = PayoutClassificationType::LOWER_HALF;
};

enum class DailySpinText { PremiumButton, PremiumBody };

// Everything that the scene of the daily wheel needs from the game: data, results, texts, purchases and
// sounds.
class DailySpinManager : public Engine::Component {
public:
    using WedgePicked = std::function<void(const DailySpinWedge&)>;

    virtual std::shared_ptr<NormalDailySpinData> GetNormalDailySpinData() = 0;
    virtual std::shared_ptr<PremiumDailySpinData> GetPremiumDailySpinData() = 0;
    virtual void EventOccurred(DailySpinEvent event, DailySpinPayload payload = {}) = 0;
    virtual void Finished() = 0;  // leaves the scene
    virtual int GetPreviousConsecutiveDay() const = 0;
    virtual int GetCurrentConsecutiveDay() const = 0;  // 0 for the first day
    virtual bool DebugMode() const = 0;
    virtual bool CanSpinPremium() = 0;
    virtual std::string GetText(DailySpinText text) const = 0;
    virtual void BuyPremium(std::function<void(bool bought)> /*finished*/) {}
    virtual void Started() {}

    // Calls `finished` with the winning wedge, immediately or later. After a failure `finished` is never
    // called.
    virtual void PickWinner(const DailySpinData& data, WedgePicked finished) {
        if (const DailySpinWedge* wedge = data.GetRandomWedge()) finished(*wedge);
    }
    virtual std::shared_ptr<Engine::Picture> GetWedgeIcon(const DailySpinWedge&) const { return nullptr; }
    virtual std::string FormatWedgeValueText(const DailySpinWedge& wedge) const {
        return std::to_string(wedge.value);
    }

    // The bonuses that were added to the last win.
    virtual int GetActiveFriendsCount() const { return 0; }
    virtual int GetCoinBonusFromFriends() const { return 0; }
    virtual std::int64_t GetCoinBonusFromLeague() const { return 0; }
};

}  // namespace Slots
