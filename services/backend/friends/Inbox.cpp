/*
 * Stores each player's mail and serves the inbox built on it. Post, MailOf and RemoveMail are the
 * way in for other code; the events here list, mark and delete messages, and collect or send gifts
 * through the gifting functions. Pointers to mail last only until the inbox changes, so code that
 * reads and then changes notes the ids first. News is posted when the inbox is opened, not when it
 * begins.
 */
#include "services/backend/friends/Inbox.h"

#include <algorithm>
#include <ranges>

#include "services/backend/events/Features.h"
#include "services/backend/friends/Friends.h"
#include "services/backend/friends/Profiles.h"
#include "services/backend/gifting/Gifts.h"
#include "services/backend/leagues/Leagues.h"
#include "services/backend/offers/Occasion.h"
#include "services/backend/town/Townsfolk.h"

namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

struct Inbox {
    std::vector<Mail> mail;  // the oldest first
    // Counts up with each message and isn't lowered when mail is removed, so an id is not given
    // out twice.
    std::int64_t posted = 0;
};
// A new field must be added to this list too, or code that goes by the described members won't see
// it.
BOOST_DESCRIBE_STRUCT(Inbox, (), (mail, posted))
constexpr Personal<Inbox> kInbox{"inbox"};
// Kept as a whole number of days in seconds, so that dividing by kDay gives back the date.
constexpr Personal<Seconds> kLastNews{"last news"};  // the date on which it came, as a moment

}  // namespace

// Gifts make room first, because friends send one every day, but their requests only once.
void Post(Player& recipient, Mail mail, Seconds now) {
    Inbox& inbox = recipient.Change(kInbox);
    // Expired mail goes first, so that nothing still valid has to give way to it. The limit
    // matches MailOf: a message exactly kMailIsKept old is gone in both.
    std::erase_if(inbox.mail, [&](const Mail& old) { return old.sent + kMailIsKept <= now; });
    if (inbox.mail.size() >= kLongestList) {
        // The list runs from old to new, so the first gift found is the oldest, and the front is
        // the oldest message.
        const auto gift = std::ranges::find(inbox.mail, int(Mail::kGift), &Mail::kind);
        inbox.mail.erase(gift == inbox.mail.end() ? inbox.mail.begin() : gift);
    }
    // Replaces whatever id the caller has set. The third message posted to a player "p7" becomes
    // "p7-3".
    mail.id = recipient.Id() + "-" + std::to_string(++inbox.posted);
    mail.sent = now;
    inbox.mail.push_back(std::move(mail));
}

std::vector<const Mail*> MailOf(const Player& player, Seconds now) {
    const auto& all = player.Read(kInbox).mail;
    std::vector<const Mail*> waiting;
    // Expired mail is only passed over here; the next Post to this player erases it.
    for (auto mail = all.rbegin(); mail != all.rend(); ++mail)
        if (mail->sent + kMailIsKept > now) waiting.push_back(&*mail);
    return waiting;
}

void RemoveMail(Player& player, const std::function<bool(const Mail&)>& isMeant) {
    // Looks before it changes, so that a sweep over all players touches only the inboxes
    // concerned. The predicate may be asked twice about the same message and must answer alike
    // both times.
    if (std::ranges::any_of(player.Read(kInbox).mail, isMeant))
        std::erase_if(player.Change(kInbox).mail, isMeant);
}

namespace {

// ---- Reading ----

std::string_view CategoryOf(const Mail& mail) { return mail.kind == Mail::kGift ? "GIFT" : "DEFAULT"; }

// The mail of players in the highest league has a look of its own.
bool IsInTheHighestLeague(const Player& player, const Offers& offers) {
    return HasLeagues(player, offers) &&
           LeagueTable(offers).TierName(player.Read(kLeaguePlace).standing.tier) == "Diamond";
}

object MessageOf(const Mail& mail, const EventCall& call) {
    // Indexed by Mail::Kind, so both must keep the same order. The kind is a plain int, and the
    // clamp keeps an unexpected value within the array.
    constexpr const char* kTypes[] = {"ANNOUNCEMENT", "READMESSAGE", "FRIENDREQUEST", "GIFT"};
    object message = {{"messageId", mail.id},
                      {"category", CategoryOf(mail)},
                      {"messageType", kTypes[std::clamp(mail.kind, 0, 3)]},
                      {"hasBeenSeen", mail.seen},
                      {"displayType", "DEFAULT"},
                      {"headerText", mail.header},
                      {"bodyText", mail.body},
                      {"data", {{"senderPlayerId", mail.sender}, {"coins", mail.coins}}},
                      {"expireAt", MomentText(mail.sent + kMailIsKept)}};
    // Mail without a sender, or from one the book doesn't find, is still listed, but without a
    // card and with its stored texts.
    const Player* sender = mail.sender.empty() ? nullptr : call.book.FindPlayer(mail.sender);
    if (!sender) return message;
    message["senderCard"] = CardOf(*sender, call.now);
    if (IsInTheHighestLeague(*sender, call.offers)) message["displayType"] = "VIP";
    if (mail.kind == Mail::kGift) message["bodyText"] = NameOf(*sender) + " sent you a gift";
    if (mail.kind == Mail::kFriendRequest) {
        message["headerText"] = NameOf(*sender);
        message["bodyText"] = "would like to be your friend";
    }
    return message;
}

// The newest first. Of the gifts, only today's are shown.
std::vector<const Mail*> ShownMail(const Act& act) {
    // Gifts are matched by address, so both lists must come from the same unchanged inbox.
    const auto gifts = GiftsOfToday(act);
    auto mail = MailOf(act.player, act.now);
    std::erase_if(mail, [&](const Mail* each) {
        return each->kind == Mail::kGift && std::ranges::count(gifts, each) == 0;
    });
    return mail;
}

// Now, if a friend has not had today's gift yet.
Seconds NextGifts(const Act& act) {
    const GiftingDay today = TodayOf(act);
    const Friendships& friends = FriendsOf(act.player);
    const auto hasGift = [&](const auto& each) {
        return std::ranges::count(today.recipients, each.first) > 0;
    };
    // With three friends of whom two have today's gift, the answer is now; once the third has it,
    // it is the end of today. The test for no friends is needed because all_of is true for an
    // empty list.
    return !friends.empty() && std::ranges::all_of(friends, hasGift) ? act.Today().ends : act.now;
}

void PostWritten(Act& act, const object& message) {
    // The presence of "isLetter" decides, not its value.
    Post(act.player,
         {message.contains("isLetter") ? Mail::kLetter : Mail::kAnnouncement, TextIn(message, "header"),
          TextIn(message, "body")},
         act.now);
}

// What began before a player came is no news, so the first evening has only the first messages.
void PostNews(Act& act) {
    const auto* news = act.offers.Document("news").if_contains("messages");
    // Read once before the loop, so that several messages can arrive in one call although the
    // first already moves kLastNews. If the later of the two dates is day 100, an occasion that
    // began on day 100 is passed over and one from day 101 is posted.
    const std::int64_t last =
        std::max(act.player.Read(kLastNews) / kDay, DateOf(act.player.Details().created));
    for (const auto& message : news ? news->as_array() : array()) {
        const Occasion occasion(message.as_object(), act.now);
        if (!occasion.isRunning || DateOf(occasion.begin) <= last) continue;
        PostWritten(act, message.as_object());
        act.player.Change(kLastNews) = DateOf(act.now) * kDay;
    }
}

// The player sees the answer in the tab of this category.
void MarkAsSeen(const EventCall& call, std::string_view category) {
    // ShownMail gives only const pointers, so the ids lead to the same messages in the changeable
    // inbox.
    std::vector<std::string> ids;
    for (const Mail* mail : ShownMail(call))
        if (!mail->seen && CategoryOf(*mail) == category) ids.push_back(mail->id);
    if (ids.empty()) return;
    for (Mail& mail : call.player.Change(kInbox).mail)
        if (std::ranges::count(ids, mail.id) > 0) mail.seen = true;
}

object GetInboxMessages(EventCall& call) {
    if (call.request.ContainsKey("PlayerId")) RequireCaller(call, "PlayerId");
    // Posted before the listing, so that fresh news is in this very answer. Marking comes before
    // it too, so the messages in question are already told as seen.
    PostNews(call);
    if (const auto category = call.request.GetString("MarkAsSeen")) MarkAsSeen(call, *category);
    array messages;
    for (const Mail* mail : ShownMail(call)) messages.push_back(MessageOf(*mail, call));
    // NextGifts answers the present moment if something can be sent, so comparing it with now
    // gives canSendGifts.
    const Seconds next = NextGifts(call);
    return {{"result",
             {{"messages", std::move(messages)},
              {"giftingInfo",
               {{"nextGiftSendCoolDown", MomentText(next)}, {"canSendGifts", call.now >= next}}}}}};
}

object DeleteInboxMessage(EventCall& call) {
    const auto id = call.Text("MessageId");
    // A gift can't be deleted, only collected. To the caller, its id is as unknown as that of an
    // expired message.
    const auto isMeant = [&](const Mail& mail) { return mail.id == id && mail.kind != Mail::kGift; };
    const auto isThere = [&](const Mail* mail) { return isMeant(*mail); };
    if (std::ranges::none_of(MailOf(call.player, call.now), isThere)) throw Refusal("MessageId", "UNKNOWN");
    RemoveMail(call.player, isMeant);
    return {};
}

// ---- Gifts ----

object CollectInboxGift(EventCall& call) {
    const auto gift = OpenGift(call, call.Text("MessageId"));
    if (!gift) throw Refusal("MessageId", "UNKNOWN");
    return {{"result", {{"coins", gift->coins}, {"compoundCoins", gift->paid}}}};
}

object CollectGifts(Act& act) {
    // Ids instead of pointers, because opening a gift may change the inbox.
    std::vector<std::string> ids;
    for (const Mail* mail : GiftsOfToday(act)) ids.push_back(mail->id);
    OpenedGift sum;
    for (const std::string& id : ids)
        if (const auto gift = OpenGift(act, id)) {
            sum.coins += gift->coins;
            sum.paid += gift->paid;
        }
    return {{"coins", sum.coins}, {"compoundCoins", sum.paid}, {"giftsCollected", ids.size()}};
}

object CollectAllInboxGifts(EventCall& call) {
    RequireCaller(call, "PlayerId");
    // The perks are taken from the block that the player is given, so the check agrees with what
    // the game has been told.
    const object block = PlayerBlock(call);
    if (std::ranges::count(block.at("scriptData").at("activePerks").as_array(), "collect_all_gifts") == 0)
        throw Refusal("perk", "LOCKED");
    return {{"result", CollectGifts(call)}};
}

// Answers the ids of those who got one.
std::vector<std::string> SendGifts(Act& act) {
    std::vector<std::string> recipients;
    // A friend is counted only if the book finds them and SendGift answers true, so the list may
    // be shorter than that of the friends.
    for (const auto& [id, since] : FriendsOf(act.player))
        if (Player* recipient = act.book.FindPlayer(id); recipient && SendGift(act, *recipient))
            recipients.push_back(id);
    return recipients;
}

object SendInboxGifts(EventCall& call) {
    if (call.request.ContainsKey("PlayerId")) RequireCaller(call, "PlayerId");
    array sent;
    for (const auto& id : SendGifts(call))
        sent.push_back({{"playerId", id}, {"coins", GiftingNumber(call, "friendGiftCoins")}});
    // NextGifts is asked after the sending, so that it takes the new recipients into account.
    return {{"result",
             {{"nextGiftSendCooldown", MomentText(NextGifts(call))},
              {"sentGiftsCount", sent.size()},
              {"giftsSent", !sent.empty()},
              {"sentGiftsData", sent}}}};
}

object DebugAllFriendsSendInboxGifts(EventCall& call) {
    // Posts into the caller's own inbox as if from each friend; the list of friends isn't changed
    // by this.
    for (const auto& [id, since] : FriendsOf(call.player)) PostGift(call, call.player, id);
    return {};
}

// ---- Its share in the rest ----

void LookAfterMail(Visit& visit) {
    // The gifts must be collected first, because the next line removes all mail except friend
    // requests. Those are left for the habit in Friends.cpp to answer.
    CollectGifts(visit);
    RemoveMail(visit.player, [](const Mail& mail) { return mail.kind != Mail::kFriendRequest; });
    SendGifts(visit);
}

// Posts them last, because the newest stands first.
void PostFirstMessages(Act& act) {
    const auto* written = act.offers.Document("townsfolk").if_contains("firstMessages");
    if (!written) return;
    for (auto entry = written->as_array().rbegin(); entry != written->as_array().rend(); ++entry)
        PostWritten(act, entry->as_object());
}

// Mail that the kept account has sent now comes from the staying one. Of the mail of the other account, only
// gifts are kept.
void MergeSenders(Merger& merger) {
    const auto isOfEither = [&](const Mail& mail) {
        return mail.sender == merger.leaving.Id() || mail.sender == merger.staying.Id();
    };
    for (Player* player : merger.book.Everybody()) {
        // Inboxes without mail from either account are left alone.
        if (std::ranges::none_of(player->Read(kInbox).mail, isOfEither)) continue;
        const bool isEither = player == &merger.leaving || player == &merger.staying;
        // In the inboxes of the two accounts, their mail to each other goes, or a request would
        // end up coming from the player themselves. Elsewhere, a request from the kept account
        // stays and one from the other goes. Gifts stay in both cases.
        RemoveMail(*player, [&](const Mail& mail) {
            return isOfEither(mail) && mail.kind != Mail::kGift &&
                   (isEither || mail.sender != merger.kept.Id());
        });
        // Only after the removal: once all carry the staying id, mail of the two accounts can't be
        // told apart.
        for (Mail& mail : player->Change(kInbox).mail)
            if (isOfEither(mail)) mail.sender = merger.staying.Id();
    }
}

void ForgetSender(Act& act) {
    // Takes gifts along too, so that no inbox names a sender who is gone.
    for (Player* player : act.book.Everybody())
        RemoveMail(*player, [&](const Mail& mail) { return mail.sender == act.player.Id(); });
}

// Counts what the inbox would list, so gifts of earlier days don't add to the number. News isn't
// posted here, so opening the inbox may show more.
void CountMail(EventCall& call, object& reply) { reply["inboxMessageCount"] = ShownMail(call).size(); }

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
