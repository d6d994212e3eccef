#include "services/backend/Accounts.h"

#include "engine/object/Clock.h"
#include "services/backend/events/Event.h"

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
    constexpr std::string_view kLetters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    std::string code;
    std::uint64_t number = 0xcbf29ce484222325u;
    for (const char letter : player) number = (number ^ std::uint8_t(letter)) * 0x100000001b3u;
    for (; code.size() < 8; number /= kLetters.size()) code += kLetters[number % kLetters.size()];
    return code;
}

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
    const auto person = PersonOf(tokens, "PersonToken", true);
    const auto name = request.GetString("userName").value_or("");
    if (name.empty() || request.GetString("password") != name) throw Refusal("DETAILS", "UNRECOGNISED");
    if (name != person) throw Refusal("PersonToken", "PERSON_ID_PERSON_TOKEN_MISMATCH");

    Player& player = _book.Open(person);
    if (player.Details().created == 0) Register(player);
    if (!player.Details().mergedInto.empty()) throw Refusal("account", "ACCOUNT_DEACTIVATED");
    OpenMachinesOfLevel(player, _offers, SecondsNow());  // some may have come since the last login
    return player;
}

void Accounts::Register(Player& player) {
    const auto& money = _offers.Money();
    const Seconds now = SecondsNow();
    player.balances.coins = _firstCoins.value_or(money.firstCoins);
    player.balances.level = std::clamp(_firstLevel.value_or(1), 1, int(money.experience.size()) + 1);
    player.balances.vault = money.vaultStart;
    auto& details = player.ChangeDetails();
    details.created = now;
    details.tutorialComplete = _firstLevel.has_value();
    details.tutorialsSkippedTo = _firstLevel.value_or(0);
    details.lastLobbyCollect = now - money.secondsToLobbyCoins;  // the first coins are ready at once
    details.friendCode = FriendCode(player.Id());
    for (const auto& type : _offers.FirstItems())
        details.items.push_back({TextIn(type.as_object(), "id"), now, false, type.as_object()});
}

std::string Accounts::Check(const GSData& tokens) const {
    CheckGame(tokens);
    return PersonOf(tokens, "PersonToken", false);
}

void Accounts::CheckGame(const GSData& tokens) const {
    const auto text = tokens.GetString("ApplicationToken");
    if (!text) throw Refusal("accessToken", "REQUIRED");
    const auto token = _mint->Read(*text);
    if (!token || token->kind != TokenMint::kApplication) throw Refusal(kGameToken, "TOKEN_INVALID");
    if (token->isExpired) throw Refusal(kGameToken, "TOKEN_EXPIRED");
}

std::string Accounts::PersonOf(const GSData& tokens, std::string_view name, bool mayBeFormer) const {
    const auto text = tokens.GetString(name);
    if (!text) throw Refusal("accessToken", "REQUIRED");
    const auto token = _mint->Read(*text);
    const bool isPerson = token && (token->kind == TokenMint::kPerson ||
                                    (token->kind == TokenMint::kFormerPerson && mayBeFormer));
    if (!isPerson) throw Refusal(kPersonToken, "TOKEN_INVALID");
    if (token->isExpired) throw Refusal(kPersonToken, "TOKEN_EXPIRED");
    return token->id;
}

void Accounts::SetFacebook(std::function<std::string(const std::string&)> findUser) {
    _findFacebookUser = std::move(findUser);
}

void Accounts::ConnectFacebook(Player& player, const std::string& accessToken) {
    const auto user = _findFacebookUser ? _findFacebookUser(accessToken) : std::string();
    if (user.empty()) throw Refusal("accessToken", "NOTAUTHENTICATED");
    const auto& connected = player.Details().facebookId;
    if (connected == user) return;
    if (!connected.empty()) throw Refusal("accessToken", "ACCOUNT_ALREADY_LINKED");
    if (!_book.FindByFacebook(user).empty()) throw Refusal("errorOnSwitch", "ACCOUNT_SWITCH");
    player.ChangeDetails().facebookId = user;
    player.balances.coins = SaturatingSum(player.balances.coins, _offers.Money().facebookAward);
}

object Accounts::DataForMerge(const GSData& request) {
    CheckGame(request);
    const auto& leaving = _book.Open(PersonOf(request, "PersonToken1", true));
    const auto& staying = _book.Open(PersonOf(request, "PersonToken2", false));
    return {{"UserData", {Summary(leaving), Summary(staying)}}};
}

object Accounts::Merge(const GSData& request) {
    CheckGame(request);
    Player& leaving = _book.Open(PersonOf(request, "PersonToken1", true));
    Player& staying = _book.Open(PersonOf(request, "PersonToken2", false));
    const auto kept = request.GetString("UseDataFrom");
    if (&leaving == &staying || (kept != leaving.Id() && kept != staying.Id()))
        throw Refusal("UseDataFrom", "UNKNOWN");
    if (leaving.Details().mergedInto == staying.Id()) return {};  // sent again: it has been done
    if (!leaving.Details().mergedInto.empty()) throw Refusal("account", "ACCOUNT_DEACTIVATED");

    if (kept == leaving.Id()) {
        staying.balances = leaving.balances;
        auto details = leaving.Details();
        details.facebookId = staying.Details().facebookId;
        details.friendCode = staying.Details().friendCode;
        staying.ChangeDetails() = std::move(details);
        for (const auto& [name, state] : leaving.Machines()) staying.ChangeMachine(name) = state;
    }
    leaving.ChangeDetails().mergedInto = staying.Id();
    return {};
}

}  // namespace Services
