#pragma once

#include <cstdint>
#include <optional>

namespace Engine {
class SceneObject;
}
namespace Services {
class GSData;
}

// How all that the backend pays or takes, spins apart, reaches the wallet. It is booked when the reply comes,
// never by a dialog, which may be gone by then. The coin bar keeps the coins back until they are let fly:
//
//     AskBackend(LogEventRequest_CollectLobbyCoins(), callback, CreditReply, {.pays = true});
//     ...
//     LetCoinsFly(&chest);  // in the callback, or when the dialog closes
//
// Always add, never set: in a machine a win may still be on its way to the wallet. The bodies lie with the
// bars, which they know: game/machine_view/Credit.cpp.
namespace Slots {

struct Award {  // less than 0: a cost
    std::int64_t coins = 0, keys = 0, bucks = 0;
};

enum class PlayerStateIs {
    Behind,   // it gets the award, too
    Replaced  // by the reply's own, which has it already
};
void Credit(Award award, PlayerStateIs playerState = PlayerStateIs::Behind);

// Takes over the "player" of a reply's script data, if it has one, and credits its "coinsAwarded". Of a reply
// that names none, the answer is none, and the account is settled instead. Throws if they are no number.
std::optional<std::int64_t> CreditReply(const Services::GSData& scriptData);

// What the coin bar keeps back flies there, from this object or from its usual place.
void LetCoinsFly(const Engine::SceneObject* start = nullptr);

// Asks for the account, takes over the player state, and sets wallet and vault from it; the difference counts
// up. It waits until no spin is open or being shown; auto-spin makes room for it between two spins. For what
// the backend has, or may have, booked without a reply that says so; never after an ordinary spin, whose
// faults it would hide.
void Settle();
bool IsSettling();
bool IsAMachineBusy();  // it spins, or goes on by itself

// The wallet's coins, or the account's if it has more: settling brings those.
std::int64_t CoinsToSpend();

}  // namespace Slots
