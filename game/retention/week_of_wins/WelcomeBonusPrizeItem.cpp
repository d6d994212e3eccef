/*
 * Fills one day's entry in the dialog from the week's data, and switches on the state object that
 * matches the status of that day's gift.
 */
#include "game/retention/week_of_wins/WelcomeBonusPrizeItem.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/core/text/Format.h"
#include "game/state/rewards/WelcomeBonusData.h"

namespace Slots {

DESCRIBED(WelcomeBonusPrizeItem, Engine::Component);

void WelcomeBonusPrizeItem::Initialize(int dayIndex, const Engine::SceneObject* giftTemplate,
                                       const WelcomeBonusData& week) {
    using enum WelcomeBonusData::GiftStatus;
    // `at` throws for a day outside the week. The index counts from zero, so index 0 is shown as
    // "Day 1".
    const WelcomeBonusWeekData& day = *week.WeekData.at(std::size_t(dayIndex));
    const auto status = week.GetWelcomeBonusGiftStatus(dayIndex);
    _dayText->SetText(Format("Day {0}", dayIndex + 1));
    _progressSlider->SetValue(day.Progress());
    _progressText->SetText(Format("{0}/{1} spins", day.DaySpins, day.DaySpinsRequired));
    _rewardCoinText->SetText(ToText(day.CalculateReward(), "n0"));

    // The status has a single value, so at most one of these five objects is active, and a
    // repeated call switches off the one that was shown before.
    _parentCollectedObject->SetActive(status == Collected);
    _parentMissedObject->SetActive(status == Missed);
    _parentReadyToClaimObject->SetActive(status == Completed);
    _parentCurrentObject->SetActive(status == Current);
    _parentFutureObject->SetActive(status == Future);
    // Copied only once, so a repeated call keeps the gift. Without a template the locator stays
    // empty.
    if (!_gift && giftTemplate) _gift = &Engine::Content::Copy(*giftTemplate, _giftLocator);
    _giftLocator->SetActive(status != Collected);
}

}  // namespace Slots
