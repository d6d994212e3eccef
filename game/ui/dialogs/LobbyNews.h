#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// Coins that the account has, and that the player has not seen coming.
struct UnseenCoins {
    std::int64_t coins = 0;
    std::optional<std::string> bought = {};  // the short code of the goods; empty if the coins were won

    // Filled in by `LobbyNews`.
    std::string player = {};  // empty if it was not known yet who plays
    bool isOnShow = false;
};

// Tells the player in the lobby of coins that came when nothing waited for them any more, one dialog after
// the other. What is still to be told is kept on the device until its dialog stands on the screen.
//
// Whoever shows coins some time after they were booked leaves word of them first, because the game may end in
// between:
//
//     LobbyNews::Instance()->TellUnlessSeen({.coins = wonByWheel});  // and now the wheel turns
//     ...
//     LobbyNews::Instance()->Seen();
class LobbyNews : public VexelSingleton<LobbyNews> {
public:
    void Tell(UnseenCoins news);            // as soon as the lobby is quiet
    void TellUnlessSeen(UnseenCoins news);  // after the next start
    void Seen();            // forgets what was on show; called by each dialog that shows such coins
    void TellWhatIsLeft();  // for each start, when the account is known
    bool IsTelling() const { return _telling.IsRunning(); }
    static bool IsLobbyQuiet();  // no dialog is open, and the player is not about to leave

    void OnCreated() override;

private:
    using List = std::vector<UnseenCoins>;

    void Add(UnseenCoins news);
    UnseenCoins* FindUntold();  // null if there is none
    void TellSoon();
    Engine::Routine TellAll();
    void Save() const;

    List _news;
    Engine::RoutineHandle _telling;
};

}  // namespace Slots
