/*
 * Keeps each friendship as two entries, one with each player, and turns requests, which lie as
 * mail with the recipient, into such pairs. Asking posts the mail; accepting finds it and calls
 * MakeFriends, which writes both entries and clears the requests. The events of the game and the
 * habits of the townsfolk go through the same rules, while ending and merging must undo or rewrite
 * both sides themselves.
 */
#include "services/backend/friends/Friends.h"

#include <algorithm>

#include "services/backend/events/Features.h"
#include "services/backend/friends/Inbox.h"
#include "services/backend/friends/Profiles.h"
#include "services/backend/town/Townsfolk.h"

namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

constexpr std::size_t kMostFriends = 100;
constexpr Personal<Friendships> kFriends{"friends"};

// With 99 friends there is room for one more, with 100 there is none.
bool HasRoom(const Player& player) { return FriendsOf(player).size() < kMostFriends; }

// Searches through MailOf, so an expired request counts as none and may be made again. The pointer
// is valid only until the recipient's inbox changes.
const Mail* FindRequest(const Player& sender, const Player& recipient, Seconds now) {
    for (const Mail* mail : MailOf(recipient, now))
        if (mail->kind == Mail::kFriendRequest && mail->sender == sender.Id()) return mail;
    return nullptr;
}

void RemoveRequest(const Player& sender, Player& recipient) {
    RemoveMail(recipient, [&](const Mail& mail) {
        return mail.kind == Mail::kFriendRequest && mail.sender == sender.Id();
    });
}

}  // namespace

const Friendships& FriendsOf(const Player& player) { return player.Read(kFriends); }

bool MakeFriends(Player& one, Player& other, Seconds now) {
    // Everything is checked before the first write, so that a friendship is never known to one
    // side only.
    if (&one == &other || FriendsOf(one).contains(other.Id()) || !HasRoom(one) || !HasRoom(other))
        return false;
    // Both sides get the same moment. EndFriendships relies on the pair: it finds the other
    // entries through the player's own list.
    one.Change(kFriends)[other.Id()] = other.Change(kFriends)[one.Id()] = now;
    // Both directions, because each may have asked the other.
    RemoveRequest(one, other);
    RemoveRequest(other, one);
    return true;
}

namespace {

// ---- The rules ----

void AskToBeFriends(Act& act, Player& sender, Player& recipient) {
    if (&sender == &recipient) throw Refusal("RecipientPlayerId", "YOURSELF");
    if (FriendsOf(sender).contains(recipient.Id())) throw Refusal("RecipientPlayerId", "ALREADY_FRIENDS");
    if (FindRequest(sender, recipient, act.now)) throw Refusal("RecipientPlayerId", "ALREADY_ASKED");
    // Room is checked here for both, and again on acceptance, since either list may have filled up
    // in between.
    if (!HasRoom(sender) || !HasRoom(recipient)) throw Refusal("friends", "TOO_MANY");
    // Asking someone whose own request is waiting accepts it: no mail is posted, and they are
    // friends at once. The result can be dropped, because the checks above have ruled out each
    // case in which MakeFriends answers false.
    if (FindRequest(recipient, sender, act.now)) return void(MakeFriends(sender, recipient, act.now));
    Post(recipient, {.kind = Mail::kFriendRequest, .sender = sender.Id()}, act.now);
    Summon(act, recipient.Id());
}

void AnswerFriendRequest(Act& act, Player& sender, bool accepts) {
    if (!FindRequest(sender, act.player, act.now)) throw Refusal("SenderPlayerId", "NO_REQUEST");
    // The refusal comes before the removal, so a request that finds no room stays in the inbox and
    // can be accepted later.
    if (accepts && !MakeFriends(sender, act.player, act.now)) throw Refusal("friends", "TOO_MANY");
    // Matters when the player declines; after an acceptance, MakeFriends has already removed it.
    RemoveRequest(sender, act.player);
}

void EndFriendships(PlayerBook& book, Player& player) {
    // The player's own list is emptied first and the loop runs over what was taken out, so erasing
    // the other sides can't disturb it. Ids that the book doesn't find are skipped.
    for (const auto& [id, since] : std::exchange(player.Change(kFriends), {}))
        if (Player* other = book.FindPlayer(id)) other->Change(kFriends).erase(player.Id());
}

// ---- Their events ----

// Open requests are told only to the player who has them.
object FriendsInfoOf(const Player& player, const Act& asking) {
    array friends, sent, received;
    for (const auto& [id, since] : FriendsOf(player))
        friends.push_back({{"playerId", id}, {"timestamp", MomentText(since)}});
    if (&player != &asking.player) return {{"friendsList", std::move(friends)}};

    // A request is stored only with its recipient, so those the player has sent are found by going
    // through everybody's mail. What lies in the player's own inbox is received, the rest is sent.
    for (const Player* recipient : asking.book.Everybody())
        for (const Mail* mail : MailOf(*recipient, asking.now))
            if (mail->kind == Mail::kFriendRequest && (recipient == &player || mail->sender == player.Id()))
                (recipient == &player ? received : sent)
                    .push_back({{"senderPlayerId", mail->sender},
                                {"recipientPlayerId", recipient->Id()},
                                {"timestamp", MomentText(mail->sent)}});
    return {{"friendsList", std::move(friends)},
            {"friendsRequestsOut", std::move(sent)},
            {"friendsRequestsIn", std::move(received)}};
}

object OwnFriends(const EventCall& call) { return {{"FriendsInfo", FriendsInfoOf(call.player, call)}}; }

object GetFriendsInfo(EventCall& call) {
    return {{"FriendsInfo", FriendsInfoOf(NamedPlayer(call, "PlayerId"), call)}};
}

object SendFriendRequest(EventCall& call) {
    RequireCaller(call, "SenderPlayerId");
    AskToBeFriends(call, call.player, NamedPlayer(call, "RecipientPlayerId"));
    return OwnFriends(call);
}

object ResolveFriendRequest(EventCall& call) {
    RequireCaller(call, "RecipientPlayerId");
    const auto action = call.Text("ResolveAction");
    // Checked by word, so that a misspelt action is refused and not taken for a decline.
    if (action != "accept" && action != "decline") throw Refusal("ResolveAction", "UNKNOWN");
    AnswerFriendRequest(call, NamedPlayer(call, "SenderPlayerId"), action == "accept");
    return OwnFriends(call);
}

void RequireOwnPlayerId(const EventCall& call) {
    // The member may be left out, but if it is there, it must name the caller.
    if (call.request.ContainsKey("PlayerId")) RequireCaller(call, "PlayerId");
}

object DebugMakeFriends(EventCall& call) {
    RequireOwnPlayerId(call);
    MakeFriends(call.player, NamedPlayer(call, "RecipientPlayerId"), call.now);
    return OwnFriends(call);
}

object DebugAddRandomFriends(EventCall& call) {
    RequireOwnPlayerId(call);
    // A list to draw from without putting back: each round removes one player, so the loop ends
    // even if fewer can be befriended than were wanted.
    auto others = call.book.Everybody();
    for (auto wanted = call.Number("PlayerCount"); wanted > 0 && !others.empty();) {
        const auto drawn = others.begin() + call.rewardChance.Below(int(others.size()));
        // MakeFriends counts as 1 or 0. If 3 are wanted and the first one drawn is already a
        // friend, 3 are still wanted.
        wanted -= MakeFriends(call.player, **drawn, call.now);
        others.erase(drawn);
    }
    return OwnFriends(call);
}

object DebugClearFriends(EventCall& call) {
    RequireOwnPlayerId(call);
    EndFriendships(call.book, call.player);
    return OwnFriends(call);
}

// ---- The townsfolk ----

std::vector<Player*> TownsfolkIn(const object& written, std::string_view member, PlayerBook& book) {
    std::vector<Player*> people;
    // A missing member gives an empty list, and names without a player in the book are passed
    // over.
    if (const auto* names = written.if_contains(member))
        for (const auto& name : names->as_array())
            if (Player* person = book.FindPlayer(std::string(kTownPrefix) + name.as_string().c_str()))
                people.push_back(person);
    return people;
}

void KnowNeighbours(Visit& visit, const object& written) {
    // Two neighbours may name each other; the second time, MakeFriends changes nothing.
    for (Player* neighbour : TownsfolkIn(written, "friends", visit.book))
        MakeFriends(visit.player, *neighbour, visit.now);
}

void AskNewcomer(Act& act) {
    for (Player* person : TownsfolkIn(act.offers.Document("townsfolk"), "firstRequests", act.book))
        AskToBeFriends(act, *person, act.player);
}

void LookAfterFriends(Visit& visit) {
    constexpr double kAccepts = 0.9, kAsks = 0.15;
    constexpr std::size_t kFriendsEnough = 20;
    // Collected before the first answer, because answering removes mail and makes the pointers
    // from MailOf invalid.
    std::vector<Player*> senders;
    for (const Mail* mail : MailOf(visit.player, visit.now))
        if (mail->kind == Mail::kFriendRequest) senders.push_back(visit.book.FindPlayer(mail->sender));
    for (Player* sender : senders)
        if (sender) Attempt([&] { AnswerFriendRequest(visit, *sender, visit.chance.Happens(kAccepts)); });

    // Having 20 friends only stops them from asking. Requests from others are still answered, up
    // to the general limit.
    if (FriendsOf(visit.player).size() >= kFriendsEnough || !visit.chance.Happens(kAsks)) return;
    const auto everybody = visit.book.Everybody();
    Player& other = *everybody[std::size_t(visit.chance.Below(int(everybody.size())))];
    if (LastSeen(other) != 0 && FriendsOf(other).size() < kFriendsEnough)
        AskToBeFriends(visit, visit.player, other);
}

// ---- Its share in the rest ----

void MergeFriendships(Merger& merger) {
    // A copy, because the lists of both accounts are emptied below. Their own ids are taken out,
    // or the merged account would be its own friend.
    Friendships kept = FriendsOf(merger.kept);
    kept.erase(merger.leaving.Id());
    kept.erase(merger.staying.Id());
    EndFriendships(merger.book, merger.leaving);
    EndFriendships(merger.book, merger.staying);
    // Written directly and not through MakeFriends, which would let each friendship begin now. The
    // friends' entries for the old ids are gone by this point.
    for (const auto& [id, since] : kept)
        if (Player* other = merger.book.FindPlayer(id)) other->Change(kFriends)[merger.staying.Id()] = since;
    merger.kept.Change(kFriends) = std::move(kept);
}

void TellFriends(EventCall& call, object& reply) { reply["friendsInfo"] = FriendsInfoOf(call.player, call); }

// The calls are joined by &&, so a later one runs only if those before it answered true.
[[maybe_unused]] const bool friendships =
    AddEvents({{"GetFriendsInfo", GetFriendsInfo},
               {"SendFriendRequest", SendFriendRequest},
               {"ResolveFriendRequest", ResolveFriendRequest},
               {"DebugMakeFriends", DebugMakeFriends},
               {"DebugAddRandomFriends", DebugAddRandomFriends},
               {"DebugClearFriends", DebugClearFriends}}) &&
    AddFeature("friends", {.enterLobby = TellFriends,
                           .merge = MergeFriendships,
                           .forget = [](Act& act) { EndFriendships(act.book, act.player); }}) &&
    AddHabit("friends", {.moveIn = KnowNeighbours, .visit = LookAfterFriends, .welcome = AskNewcomer});

}  // namespace
}  // namespace Services
