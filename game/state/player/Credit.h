#pragma once

#include <cstdint>
#include <optional>

namespace Engine {
class SceneObject;
}
namespace Services {
class GSData;
}

// Books everything that the backend pays or takes, except spins, into the wallet. This has to happen when the
// reply comes, and never in a dialog, which may be gone by then. The coin bar shows the old balance until the
// coins fly:
//
//     AskBackend(LogEventRequest_CollectLobbyCoins(), callback, CreditReply, {.pays = true});
//     ...
//     LetCoinsFly(&chest);  // in the callback, or when the dialog closes
//
// Whoever lets the player wait for a sum that is booked, as a wheel does, leaves word with `LobbyNews`.
//
// The wallet's coins are always changed by a difference and never set, because in a machine a win may still
// be on its way to the wallet. The code is in game/machine_view/Credit.cpp, because it needs the coin bars.
namespace Slots {

struct Award {  // negative amounts are costs
    std::int64_t coins = 0, keys = 0, bucks = 0;
};

enum class PlayerStateIs {
    Behind,   // the player state doesn't have the award yet, and gets it too
    Replaced  // the reply has brought a new player state, which includes the award
};
void Credit(Award award, PlayerStateIs playerState = PlayerStateIs::Behind);

// Takes over the "player" in a reply's script data, if there is one, and credits "coinsAwarded". If the reply
// has no such member, the result is empty, and the account is settled instead. Throws if the member is not a
// number.
std::optional<std::int64_t> CreditReply(const Services::GSData& scriptData);

// Coins that the coin bar has kept back fly to it, from this object or from their usual place.
void LetCoinsFly(const Engine::SceneObject* start = nullptr);

// Fetches the account, and sets the player state, the wallet and the vault from it. The coin bar counts the
// difference up. It waits until no spin is running or being shown, and auto-spin pauses for it between two
// spins. Use it if the backend has, or may have, booked something without saying so in a reply. Never use it
// after an ordinary spin, because it would hide mistakes.
void Settle();
bool IsSettling();
bool IsAMachineBusy();  // it is spinning, or will go on without the player

// The coins in the wallet or in the account, whichever is more: settling brings the rest.
std::int64_t CoinsToSpend();

}  // namespace Slots
