/*
 * Turns tokens into accounts, and carries out what happens to an account as a whole: registration,
 * connection with Facebook, deletion and merging. `CheckGame` proves the application and
 * `PersonOf` the person, whose id then opens the account in the book. A merged account stays in
 * the book with `mergedInto` set, and login, proof and merging look at that field. Keeping the
 * changes, or undoing them after a refusal, is left to the caller.
 */
#include "services/backend/Accounts.h"

#include "engine/object/Clock.h"
#include "services/backend/events/Features.h"
#include "services/backend/friends/Profiles.h"
#include "services/backend/town/Townsfolk.h"

namespace Services {
namespace {

using boost::json::object;

// The game looks for these texts in the errors of a reply.
constexpr const char* kGameToken = "APPLICATION_TOKEN_EXCEPTIONS";
constexpr const char* kPersonToken = "PERSON_TOKEN_EXCEPTIONS";

object Summary(const Player& player) {
    const auto& has = player.balances;
    return {{"userId", player.Id()},
            {"currency1", has.coins},
            {"currency2", has.experience},
            {"currency3", has.level}};
}

// Short enough to read out to a friend, without letters that look alike.
std::string FriendCode(const std::string& player) {
    // These are 32 letters and digits, without I, O, 0 and 1. Each takes five bits, so a code of
    // eight shows the lowest 40 bits of the hash.
    constexpr std::string_view kLetters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    std::string code;
    std::uint64_t number = 0xcbf29ce484222325u;
    // This is the FNV-1a hash, which gives the same code for the same id in every run. The cast
    // keeps bytes above 127 from being extended with their sign.
    for (const char letter : player) number = (number ^ std::uint8_t(letter)) * 0x100000001b3u;
    for (; code.size() < 8; number /= kLetters.size()) code += kLetters[number % kLetters.size()];
    return code;
}

// A player whose data were deleted gets a new code, because friends may still know the old one.
std::string NewFriendCode(const std::string& player, Seconds now) {
    // The time changes the hash: player "abc" at 1700 gets the code of "abc1700", not that of
    // "abc".
    return FriendCode(player + std::to_string(now));
}

// The game sends this with a second login, after the first was refused with ACCOUNT_DAMAGED.
constexpr const char* kGoesOnWithDamage = "GoesOnWithDamagedAccount";

// Stays when the player's data are deleted, so that connecting again brings no second award.
constexpr Mark<bool> kWasOnFacebook{"was on Facebook"};

void DescribeFacebookAward(const Act& act, object& block) {
    // The id tells of a present connection and the mark of one before a deletion. `at` throws if
    // the block has no "scriptData" yet.
    block.at("scriptData").as_object()["hadFacebookAward"] =
        act.player.Read(kWasOnFacebook) || !act.player.Details().facebookId.empty();
}
// The constant exists for its initialisation, which registers the feature at program start.
[[maybe_unused]] const bool facebookAward =
    AddFeature("facebookAward", {.describePlayer = DescribeFacebookAward});

}  // namespace

Accounts::Accounts(PlayerBook& book, const Offers& offers, std::shared_ptr<const TokenMint> mint,
                   std::optional<Coins> firstCoins, std::optional<int> firstLevel)
    : _book(book),
      _offers(offers),
      _mint(std::move(mint)),
      _firstCoins(firstCoins),
      _firstLevel(firstLevel) {}

Player& Accounts::LogIn(const GSData& request) {
    const auto tokens = request.GetGSData("scriptData");
    CheckGame(tokens);
    // A former person's token passes here, so that a merged account is refused with
    // ACCOUNT_DEACTIVATED below and not with TOKEN_INVALID.
    const auto person = PersonOf(tokens, "PersonToken", true);
    const auto name = request.GetString("userName").value_or("");
    // The name is also sent as the password. What proves the person is the token, whose id must
    // equal the name.
    if (name.empty() || request.GetString("password") != name) throw Refusal("DETAILS", "UNRECOGNISED");
    if (name != person) throw Refusal("PersonToken", "PERSON_ID_PERSON_TOKEN_MISMATCH");

    const Seconds now = _book.Now(Engine::SecondsNow());
    Player& player = OpenOwn(person, now, tokens.GetBoolean(kGoesOnWithDamage).value_or(false));
    if (player.IsNew()) {
        _book.WaitForDisk();  // the device and the identity service know the player from now on
        Register(player, now, _firstCoins, _firstLevel);
    }
    if (!player.Details().mergedInto.empty()) throw Refusal("account", "ACCOUNT_DEACTIVATED");
    // This comes after `Register`, which sets the level of a new account.
    OpenMachinesOfLevel(player, _offers, now);  // a new version may have brought some since the last login
    // `Register` has already given a new account its code, so this is for an older account that
    // has none.
    if (player.Details().friendCode.empty())
        player.ChangeDetails().friendCode = NewFriendCode(player.Id(), now);
    return player;
}

// If the account is damaged, the player is told, and decides whether to go on with what is left of it.
Player& Accounts::OpenOwn(const std::string& person, Seconds now, bool goesOnWithDamage) try {
    return _book.Open(person);
} catch (const PlayerBook::Unreadable&) {
    if (!goesOnWithDamage) throw Refusal("account", "ACCOUNT_DAMAGED");
    // The book hands the mended player to this function, which fills it like a new account before
    // the login goes on.
    return _book.Mend(person, [&](Player& player) {
        Register(player, now, _firstCoins, _firstLevel);
        // Accounts that begin at a higher level skip the tutorial.
        player.ChangeDetails().tutorialComplete = true;
    });
}

void Accounts::Register(Player& player, Seconds now, std::optional<Coins> coins, std::optional<int> level) {
    const auto& money = _offers.Money();
    player.balances.coins = coins.value_or(money.firstCoins);
    // The highest level is one more than the entries of the table: with 10 entries, 50 becomes 11,
    // and 0 becomes 1.
    player.balances.level = std::clamp(level.value_or(1), 1, int(money.experience.size()) + 1);
    player.balances.vault = money.vaultStart;
    auto& details = player.ChangeDetails();
    details.created = now;
    // Without a given level the account starts at 1 with the tutorial ahead. With level 5 the
    // tutorial is complete and those up to 5 are skipped.
    details.tutorialComplete = level.has_value();
    details.tutorialsSkippedTo = level.value_or(0);
    details.lastLobbyCollect = now - money.secondsToLobbyCoins;  // the first coins are ready at once
    details.friendCode = FriendCode(player.Id());
    for (const auto& type : _offers.FirstItems())
        details.items.push_back({TextIn(type.as_object(), "id"), now, false, type.as_object()});
    DressNewcomer(player, _offers);
}

// Former persons are not accepted here, so their token is good for a login or a merge but not for
// other requests.
std::string Accounts::Check(const GSData& tokens) const {
    CheckGame(tokens);
    return PersonOf(tokens, "PersonToken", false);
}

// A token that is wrong, expired or of another kind gives an empty text instead of a refusal, and
// so does a merged account. An account that cannot be read still throws.
std::string Accounts::PlayerProvenBy(std::string_view personToken) const {
    const auto token = _mint->Read(personToken);
    if (!token || token->kind != TokenMint::kPerson || token->isExpired) return {};
    return _book.Open(token->id).Details().mergedInto.empty() ? token->id : "";
}

void Accounts::CheckGame(const GSData& tokens) const {
    const auto text = tokens.GetString("ApplicationToken");
    if (!text) throw Refusal("accessToken", "REQUIRED");
    const auto token = _mint->Read(*text);
    // The kind is checked before the age, so an expired token of the wrong kind counts as invalid.
    if (!token || token->kind != TokenMint::kApplication) throw Refusal(kGameToken, "TOKEN_INVALID");
    if (token->isExpired) throw Refusal(kGameToken, "TOKEN_EXPIRED");
}

std::string Accounts::PersonOf(const GSData& tokens, std::string_view name, bool mayBeFormer) const {
    const auto text = tokens.GetString(name);
    if (!text) throw Refusal("accessToken", "REQUIRED");
    const auto token = _mint->Read(*text);
    const bool isPerson = token && (token->kind == TokenMint::kPerson ||
                                    (token->kind == TokenMint::kFormerPerson && mayBeFormer));
    // Ids of the town's own people are refused even in a valid token, so that nobody can play as
    // one of them.
    if (!isPerson || IsOfTheTown(token->id)) throw Refusal(kPersonToken, "TOKEN_INVALID");
    if (token->isExpired) throw Refusal(kPersonToken, "TOKEN_EXPIRED");
    return token->id;
}

void Accounts::SetFacebook(std::function<std::string(const std::string&)> findUser) {
    _findFacebookUser = std::move(findUser);
}

Coins Accounts::ConnectFacebook(Player& player, const std::string& accessToken) {
    // Calling an empty function would throw `bad_function_call`. The empty user leads to a proper
    // refusal instead.
    const auto user = _findFacebookUser ? _findFacebookUser(accessToken) : std::string();
    if (user.empty()) throw Refusal("accessToken", "NOTAUTHENTICATED");
    const auto& connected = player.Details().facebookId;
    // Connecting the same user again succeeds without a second award.
    if (connected == user) return 0;
    if (!connected.empty()) throw Refusal("accessToken", "ACCOUNT_ALREADY_LINKED");
    // The user already belongs to another account, so the game is told to offer a switch instead.
    if (!_book.FindByFacebook(user).empty()) throw Refusal("errorOnSwitch", "ACCOUNT_SWITCH");
    player.ChangeDetails().facebookId = user;
    // The mark outlives a deletion, so a player who connects again after one is connected but gets
    // 0.
    return player.Read(kWasOnFacebook) ? 0 : Pay(player, _offers.Money().facebookAward);
}

void Accounts::SetUnlinking(std::function<void(const std::string&)> unlink) { _unlink = std::move(unlink); }

void Accounts::Forget(Act& act) {
    _book.WaitForDisk();  // the identity service deletes its data next
    // The features are told while the personal data are still there.
    TellFeatures(&Feature::forget, act);
    // The mark must be set before the next step, after which `facebookId` can no longer be relied
    // on.
    if (!act.player.Details().facebookId.empty()) act.player.Change(kWasOnFacebook) = true;
    act.player.ForgetPersonalData();
    if (_unlink) _unlink(act.player.Id());
}

// Only reads the two accounts. The reference to the first is still used after the second is
// opened, so the book must not move its players.
object Accounts::DataForMerge(const GSData& request) {
    CheckGame(request);
    const auto& leaving = _book.Open(PersonOf(request, "PersonToken1", true));
    const auto& staying = _book.Open(PersonOf(request, "PersonToken2", false));
    if (leaving.Details().mergedInto == staying.Id()) throw Refusal("account", "FINISHED_MERGE");
    return {{"UserData", {Summary(leaving), Summary(staying)}}};
}

object Accounts::Merge(const GSData& request) {
    CheckGame(request);
    Player& leaving = _book.Open(PersonOf(request, "PersonToken1", true));
    Player& staying = _book.Open(PersonOf(request, "PersonToken2", false));
    const auto kept = request.GetString("UseDataFrom");
    // A missing "UseDataFrom" equals neither id and is refused too. Two tokens of one person give
    // the same account, which cannot be merged with itself.
    if (&leaving == &staying || (kept != leaving.Id() && kept != staying.Id()))
        throw Refusal("UseDataFrom", "UNKNOWN");
    // The request was sent again, and is already done.
    if (leaving.Details().mergedInto == staying.Id()) return {};
    if (!leaving.Details().mergedInto.empty()) throw Refusal("account", "ACCOUNT_DEACTIVATED");

    _book.WaitForDisk();  // the device and the identity service go on with the other person
    Merger merger{_book, leaving, staying, kept == leaving.Id() ? leaving : staying};
    // The features merge their own data before `TakeOver`, while both accounts are still as they
    // were.
    TellFeatures(&Feature::merge, merger);
    if (kept == leaving.Id()) {
        // This must be a copy, because `TakeOver` replaces the details. The Facebook user and the
        // friend code belong to the person who stays, whichever data are kept.
        const PlayerDetails own = staying.Details();
        staying.TakeOver(leaving);
        staying.ChangeDetails().facebookId = own.facebookId;
        staying.ChangeDetails().friendCode = own.friendCode;
    }
    leaving.ForgetPersonalData();  // the player can no longer ask for it
    // From now on a login to this account is refused, and the same merge sent again ends early
    // with an empty answer.
    leaving.ChangeDetails().mergedInto = staying.Id();
    return {};
}

}  // namespace Services
