#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "services/backend/book/PlayerBook.h"
#include "services/backend/client/GSData.h"
#include "services/backend/offers/Offers.h"
#include "services/identity/TokenMint.h"

namespace Services {

struct Act;

// Decides who may play on which account. Players prove who they are with tokens of the identity service. All
// functions throw a `Refusal` if something is not in order.
class Accounts {
public:
    Accounts(PlayerBook& book, const Offers& offers, std::shared_ptr<const TokenMint> mint,
             std::optional<Coins> firstCoins, std::optional<int> firstLevel);

    // Checks a login and its tokens, and answers the player. A new player gets an account.
    Player& LogIn(const GSData& request);
    // Fills a new account. If it begins at a higher `level`, it has no tutorials up to that.
    void Register(Player& player, Seconds now, std::optional<Coins> coins, std::optional<int> level);
    // Checks the tokens that every other request carries, and answers the player.
    std::string Check(const GSData& tokens) const;
    // Empty if there is no such account in use.
    std::string PlayerProvenBy(std::string_view personToken) const;

    // `findUser` asks the social service to whom a Facebook access token belongs; empty for a wrong one.
    // Until it is set, all tokens are wrong.
    void SetFacebook(std::function<std::string(const std::string& accessToken)> findUser);
    // Answers the award, which an account gets once.
    Coins ConnectFacebook(Player& player, const std::string& accessToken);

    // Deletes a player's personal data, also at the identity service. Coins and spins stay in the book,
    // without a name.
    void SetUnlinking(std::function<void(const std::string& person)> unlink);
    void Forget(Act& act);

    // A player who logs in as two persons may have two accounts. `DataForMerge` describes both, and the next
    // request merges them into the one that is kept.
    boost::json::object DataForMerge(const GSData& request);
    boost::json::object Merge(const GSData& request);

private:
    Player& OpenOwn(const std::string& person, Seconds now, bool goesOnWithDamage);
    std::string PersonOf(const GSData& tokens, std::string_view name, bool mayBeFormer) const;
    void CheckGame(const GSData& tokens) const;

    PlayerBook& _book;
    const Offers& _offers;
    std::shared_ptr<const TokenMint> _mint;
    std::optional<Coins> _firstCoins;
    std::optional<int> _firstLevel;
    std::function<std::string(const std::string&)> _findFacebookUser;
    std::function<void(const std::string&)> _unlink;
};

}  // namespace Services
