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

// Who may play on which account. Players prove who they are with tokens of the identity service; what is not
// in order throws a `Refusal`.
class Accounts {
public:
    Accounts(PlayerBook& book, const Offers& offers, std::shared_ptr<const TokenMint> mint,
             std::optional<Coins> firstCoins, std::optional<int> firstLevel);

    // The player whom a login names and its tokens prove; an unknown one gets an account.
    Player& LogIn(const GSData& request);
    // Opens an account. With a level, the tutorials up to it are behind him.
    void Register(Player& player, Seconds now, std::optional<Coins> coins, std::optional<int> level);
    // The player of the tokens that every other request carries.
    std::string Check(const GSData& tokens) const;
    std::string PlayerProvenBy(std::string_view personToken) const;  // empty: none whose account is in use

    // Who a Facebook access token belongs to, or nobody: asked of the social service. Without it nobody has
    // one.
    void SetFacebook(std::function<std::string(const std::string& accessToken)> findUser);
    Coins ConnectFacebook(Player& player, const std::string& accessToken);  // the award: once for an account

    // What tells who somebody is goes, also at the identity service. His coins and spins stay in the book,
    // for nobody in particular.
    void SetUnlinking(std::function<void(const std::string& person)> unlink);
    void Forget(Act& act);

    // The two accounts of a player whose persons were merged, and the end of one of them.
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
