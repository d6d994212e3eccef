/*
 * Keeps the daily record of gifts, and turns gifts into mail and mail into coins. SendGift notes
 * the recipient and then posts the mail; OpenGift looks among WaitingGifts, asks GiftsOfToday
 * whether the day allows more, and pays. Both change a copy from TodayOf, which counts only once
 * it is written back to kGiftingDay.
 */
#include "services/backend/gifting/Gifts.h"

#include <algorithm>
#include <cmath>

#include "services/backend/events/Features.h"
#include "services/backend/store/LeagueBonus.h"

namespace Services {

GiftingDay TodayOf(const Act& act) {
    const GiftingDay& last = act.player.Read(kGiftingDay);
    const std::int64_t today = act.Today().number;
    // A record from an earlier day is answered as a fresh one, but not replaced in the book. One
    // from a later day still counts, so setting the clock back allows no second round.
    return last.day >= today ? last : GiftingDay{today};
}

Coins GiftingNumber(const Act& act, std::string_view name) {
    const auto* config = act.offers.PropertySet("GameConfig").if_contains("GiftingConfig");
    // Without the configuration each number is 0, so gifts bring no coins and none can be opened.
    return config ? NumberIn<Coins>(config->as_object(), name) : 0;
}

bool SendGift(Act& act, Player& recipient) {
    GiftingDay today = TodayOf(act);
    if (std::ranges::count(today.recipients, recipient.Id()) > 0) return false;
    today.recipients.push_back(recipient.Id());
    act.player.Change(kGiftingDay) = std::move(today);
    PostGift(act, recipient, act.player.Id());
    return true;
}

void PostGift(const Act& act, Player& recipient, const std::string& sender) {
    const Coins coins = GiftingNumber(act, "friendGiftCoins");
    Post(recipient, {.kind = Mail::kGift, .sender = sender, .coins = coins}, act.now);
}

// The oldest come first, because they are the next to be thrown away.
std::vector<const Mail*> WaitingGifts(const Act& act) {
    std::vector<std::string> givers = TodayOf(act).givers;
    std::vector<const Mail*> gifts = MailOf(act.player, act.now);
    std::ranges::reverse(gifts);
    // Relies on going from front to back, as each gift that stays bars later ones from its sender.
    // With A3, B2, A1 in the inbox, newest first, B2 and A1 stay.
    std::erase_if(gifts, [&](const Mail* mail) {
        if (mail->kind != Mail::kGift || std::ranges::count(givers, mail->sender) > 0) return true;
        givers.push_back(mail->sender);
        return false;
    });
    std::ranges::reverse(gifts);
    return gifts;
}

std::vector<const Mail*> GiftsOfToday(const Act& act) {
    const auto left = GiftingNumber(act, "friendGiftsCollectLimit") - std::ssize(TodayOf(act).givers);
    auto gifts = WaitingGifts(act);
    // The newest are cut from the front: with a limit of 5, 3 opened and 4 waiting, 2 are left for
    // today and the 2 oldest stay.
    const auto others = std::max<std::int64_t>(std::ssize(gifts) - std::max<Coins>(left, 0), 0);
    gifts.erase(gifts.begin(), gifts.begin() + others);
    return gifts;
}

// The league's bonus is rounded up, as the gift's row shows it.
std::optional<OpenedGift> OpenGift(Act& act, std::string_view id) {
    const auto gifts = WaitingGifts(act);
    const auto found = std::ranges::find(gifts, id, &Mail::id);
    if (found == gifts.end() || GiftsOfToday(act).empty()) return {};
    // A copy, because the pointer leads into the mail that RemoveMail deletes below.
    const Mail gift = **found;
    GiftingDay today = TodayOf(act);
    today.givers.push_back(gift.sender);
    act.player.Change(kGiftingDay) = std::move(today);
    RemoveMail(act.player, [&](const Mail& mail) { return mail.id == gift.id; });
    Coins award = 0;
    TellFeatures(&Feature::countDeed, act, "gifts", 1, award);
    Pay(act.player, award);
    // For 25 coins and a benefit of 0.1 the bonus is 2.5, rounded up to 3, and 28 are paid.
    const auto bonus = Coins(std::ceil(float(gift.coins) * LeagueBenefit(act, "giftCoinBonus")));
    return OpenedGift{gift.coins, Pay(act.player, gift.coins + bonus)};
}

}  // namespace Services
