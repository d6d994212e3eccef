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

// Where a wedge stands among those of its wheel.
enum class PayoutClassificationType { LOWER_HALF, UPPER_HALF, MAX };

// Of a wheel's events: which one it is and, once it has stopped, how well.
struct DailySpinPayload {
    bool IsPremium = false;
    PayoutClassificationType payoutClassificationType = PayoutClassificationType::LOWER_HALF;
};

enum class DailySpinText { PremiumButton, PremiumBody };

// All that the scene of the daily wheel asks of the game: data, results, texts, purchases and sounds.
class DailySpinManager : public Engine::Component {
public:
    using WedgePicked = std::function<void(const DailySpinWedge&)>;

    virtual std::shared_ptr<NormalDailySpinData> GetNormalDailySpinData() = 0;
    virtual std::shared_ptr<PremiumDailySpinData> GetPremiumDailySpinData() = 0;
    virtual void EventOccurred(DailySpinEvent event, DailySpinPayload payload = {}) = 0;
    virtual void Finished() = 0;  // leaves the scene
    virtual int GetPreviousConsecutiveDay() const = 0;
    virtual int GetCurrentConsecutiveDay() const = 0;  // 0: the first
    virtual bool DebugMode() const = 0;
    virtual bool CanSpinPremium() = 0;
    virtual std::string GetText(DailySpinText text) const = 0;
    virtual void BuyPremium(std::function<void(bool bought)> /*finished*/) {}
    virtual void Started() {}

    // At once or later; never if it fails.
    virtual void PickWinner(const DailySpinData& data, WedgePicked finished) {
        if (const DailySpinWedge* wedge = data.GetRandomWedge()) finished(*wedge);
    }
    virtual std::shared_ptr<Engine::Picture> GetWedgeIcon(const DailySpinWedge&) const { return nullptr; }
    virtual std::string FormatWedgeValueText(const DailySpinWedge& wedge) const {
        return std::to_string(wedge.value);
    }

    // What came on top of the last winner.
    virtual int GetActiveFriendsCount() const { return 0; }
    virtual int GetCoinBonusFromFriends() const { return 0; }
    virtual std::int64_t GetCoinBonusFromLeague() const { return 0; }
};

}  // namespace Slots
