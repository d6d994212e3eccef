#include "services/backend/friends/Inbox.h"

#include <algorithm>
#include <ranges>

#include "services/backend/events/Features.h"
#include "services/backend/friends/Friends.h"
#include "services/backend/friends/Profiles.h"
#include "services/backend/store/LeagueBonus.h"
#include "services/backend/town/Townsfolk.h"

namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

constexpr Seconds kMailIsKept = 7 * kDay;

struct Inbox {
    std::vector<Mail> mail;  // the oldest first
    std::int64_t posted = 0;
};
BOOST_DESCRIBE_STRUCT(Inbox, (), (mail, posted))
constexpr Personal<Inbox> kInbox{"inbox"};
constexpr Mark<Seconds> kNextGifts{"next inbox gifts"};

}  // namespace

void Post(Player& recipient, Mail mail, Seconds now) {
    Inbox& inbox = recipient.Change(kInbox);
    std::erase_if(inbox.mail, [&](const Mail& old) { return old.sent + kMailIsKept <= now; });
    if (inbox.mail.size() >= kLongestList) inbox.mail.erase(inbox.mail.begin());
    mail.id = recipient.Id() + "-" + std::to_string(++inbox.posted);
    mail.sent = now;
    inbox.mail.push_back(std::move(mail));
}

std::vector<const Mail*> MailOf(const Player& player, Seconds now) {
    const auto& all = player.Read(kInbox).mail;
    std::vector<const Mail*> waiting;
    for (auto mail = all.rbegin(); mail != all.rend(); ++mail)
        if (mail->sent + kMailIsKept > now) waiting.push_back(&*mail);
    return waiting;
}

void RemoveMail(Player& player, const std::function<bool(const Mail&)>& isMeant) {
    if (std::ranges::any_of(player.Read(kInbox).mail, isMeant))
        std::erase_if(player.Change(kInbox).mail, isMeant);
}

namespace {

// ---- Reading ----

object MessageOf(const Mail& mail, const EventCall& call) {
    constexpr const char* kTypes[] = {"ANNOUNCEMENT", "READMESSAGE", "FRIENDREQUEST", "GIFT"};
    object message = {{"messageId", mail.id},
                      {"category", mail.kind == Mail::kGift ? "GIFT" : "DEFAULT"},
                      {"messageType", kTypes[std::clamp(mail.kind, 0, 3)]},
                      {"hasBeenSeen", false},
                      {"displayType", "DEFAULT"},
                      {"headerText", mail.header},
                      {"bodyText", mail.body},
                      {"data", {{"senderPlayerId", mail.sender}, {"coins", mail.coins}}},
                      {"expireAt", MomentText(mail.sent + kMailIsKept)}};
    const Player* sender = mail.sender.empty() ? nullptr : call.book.FindPlayer(mail.sender);
    if (!sender) return message;
    message["senderCard"] = CardOf(*sender, call.now);
    if (mail.kind == Mail::kGift) message["bodyText"] = NameOf(*sender) + " sent you a gift";
    if (mail.kind == Mail::kFriendRequest) {
        message["headerText"] = NameOf(*sender);
        message["bodyText"] = "would like to be your friend";
    }
    return message;
}

object GetInboxMessages(EventCall& call) {
    if (call.request.ContainsKey("PlayerId")) RequireCaller(call, "PlayerId");
    array messages;
    for (const Mail* mail : MailOf(call.player, call.now)) messages.push_back(MessageOf(*mail, call));
    const Seconds next = call.player.Read(kNextGifts);
    return {{"result",
             {{"messages", std::move(messages)},
              {"giftingInfo",
               {{"nextGiftSendCoolDown", MomentText(next)}, {"canSendGifts", call.now >= next}}}}}};
}

Mail TakeNamedMail(EventCall& call, bool isGift) {
    const auto id = call.Text("MessageId");
    for (const Mail* waiting : MailOf(call.player, call.now)) {
        if (waiting->id != id || (waiting->kind == Mail::kGift) != isGift) continue;
        Mail taken = *waiting;
        RemoveMail(call.player, [&](const Mail& mail) { return mail.id == id; });
        return taken;
    }
    throw Refusal("MessageId", "UNKNOWN");
}

object DeleteInboxMessage(EventCall& call) {
    TakeNamedMail(call, false);
    return {};
}

// ---- Gifts ----

// The league's bonus is rounded up, as the gift's row shows it.
Coins PayGift(Act& act, const Mail& gift) {
    return Pay(act.player,
               gift.coins + Coins(std::ceil(float(gift.coins) * LeagueBenefit(act, "giftCoinBonus"))));
}

object CollectGifts(Act& act) {
    Coins coins = 0, paid = 0;
    int count = 0;
    for (const Mail* mail : MailOf(act.player, act.now)) {
        if (mail->kind != Mail::kGift) continue;
        coins += mail->coins;
        paid += PayGift(act, *mail);
        ++count;
    }
    RemoveMail(act.player, [](const Mail& mail) { return mail.kind == Mail::kGift; });
    return {{"coins", coins}, {"compoundCoins", paid}, {"giftsCollected", count}};
}

object CollectInboxGift(EventCall& call) {
    const Mail gift = TakeNamedMail(call, true);
    return {{"result", {{"coins", gift.coins}, {"compoundCoins", PayGift(call, gift)}}}};
}

object CollectAllInboxGifts(EventCall& call) {
    RequireCaller(call, "PlayerId");
    const object block = PlayerBlock(call);
    if (std::ranges::count(block.at("scriptData").at("activePerks").as_array(), "collect_all_gifts") == 0)
        throw Refusal("perk", "LOCKED");
    return {{"result", CollectGifts(call)}};
}

// The gifts cost the sender nothing. Answers the ids of those who got one.
std::vector<std::string> SendGifts(Act& act, Coins coins) {
    std::vector<std::string> recipients;
    if (act.now < act.player.Read(kNextGifts)) return recipients;
    for (const auto& [id, since] : FriendsOf(act.player))
        if (Player* recipient = act.book.FindPlayer(id)) {
            Post(*recipient, {.kind = Mail::kGift, .sender = act.player.Id(), .coins = coins}, act.now);
            recipients.push_back(id);
        }
    if (!recipients.empty()) act.player.Change(kNextGifts) = (act.now / kDay + 1) * kDay;
    return recipients;
}

Coins GiftCoins(const Offers& offers) { return NumberIn<Coins>(offers.Document("townsfolk"), "giftCoins"); }

object SendInboxGifts(EventCall& call) {
    if (call.request.ContainsKey("PlayerId")) RequireCaller(call, "PlayerId");
    const Coins coins = GiftCoins(call.offers);
    array sent;
    for (const auto& id : SendGifts(call, coins)) sent.push_back({{"playerId", id}, {"coins", coins}});
    return {{"result",
             {{"nextGiftSendCooldown", MomentText(call.player.Read(kNextGifts))},
              {"sentGiftsCount", sent.size()},
              {"giftsSent", !sent.empty()},
              {"sentGiftsData", sent}}}};
}

object DebugAllFriendsSendInboxGifts(EventCall& call) {
    for (const auto& [id, since] : FriendsOf(call.player))
        Post(call.player, {.kind = Mail::kGift, .sender = id, .coins = GiftCoins(call.offers)}, call.now);
    return {};
}

// ---- Its share in the rest ----

void LookAfterMail(Visit& visit) {
    CollectGifts(visit);
    RemoveMail(visit.player, [](const Mail& mail) { return mail.kind != Mail::kFriendRequest; });
    SendGifts(visit, GiftCoins(visit.offers));
}

// Posts them last, because the newest stands first.
void PostFirstMessages(Act& act) {
    const auto* written = act.offers.Document("townsfolk").if_contains("firstMessages");
    if (!written) return;
    for (auto entry = written->as_array().rbegin(); entry != written->as_array().rend(); ++entry) {
        const auto& message = entry->as_object();
        Post(act.player,
             {message.contains("isLetter") ? Mail::kLetter : Mail::kAnnouncement, TextIn(message, "header"),
              TextIn(message, "body")},
             act.now);
    }
}

// Mail that the kept account has sent now comes from the staying one. Of the mail of the other account, only
// gifts are kept.
void MergeSenders(Merger& merger) {
    const auto isOfEither = [&](const Mail& mail) {
        return mail.sender == merger.leaving.Id() || mail.sender == merger.staying.Id();
    };
    for (Player* player : merger.book.Everybody()) {
        if (std::ranges::none_of(player->Read(kInbox).mail, isOfEither)) continue;
        const bool isEither = player == &merger.leaving || player == &merger.staying;
        RemoveMail(*player, [&](const Mail& mail) {
            return isOfEither(mail) && mail.kind != Mail::kGift &&
                   (isEither || mail.sender != merger.kept.Id());
        });
        for (Mail& mail : player->Change(kInbox).mail)
            if (isOfEither(mail)) mail.sender = merger.staying.Id();
    }
}

void ForgetSender(Act& act) {
    for (Player* player : act.book.Everybody())
        RemoveMail(*player, [&](const Mail& mail) { return mail.sender == act.player.Id(); });
}

void CountMail(EventCall& call, object& reply) {
    reply["inboxMessageCount"] = MailOf(call.player, call.now).size();
}

[[maybe_unused]] const bool inboxes =
    AddEvents({{"GetInboxMessages", GetInboxMessages},
               {"DeleteInboxMessage", DeleteInboxMessage},
               {"CollectInboxGift", CollectInboxGift},
               {"CollectAllInboxGifts", CollectAllInboxGifts},
               {"SendInboxGifts", SendInboxGifts},
               {"DebugAllFriendsSendInboxGifts", DebugAllFriendsSendInboxGifts}}) &&
    AddFeature("inbox", {.enterLobby = CountMail, .merge = MergeSenders, .forget = ForgetSender}) &&
    AddHabit("inbox", {.visit = LookAfterMail, .welcome = PostFirstMessages});

}  // namespace
}  // namespace Services
