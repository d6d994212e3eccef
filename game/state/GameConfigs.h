#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace Services {
class GSData;
}

// Small switches and rules that the backend publishes, and the summary of an account.
namespace Slots {

struct GSPromptConfig {
    bool showInsufficientFundsPrompt = true;
};

struct GSMachineEnteredConfig {
    bool enabled = false;
};

struct Gender {
    std::string type, value;
};

struct GSPlayerProfileConfig {
    std::string defaultAvatarUrl;
    int displayNameMinLength = 0, displayNameMaxLength = 0;
    int profileUnlockLevel = 0;
    std::vector<Gender> genderTypes;
};

struct VIPStatusConfig {
    bool enabled = false;
};

struct JackpotConfig {
    bool enabled = false;
};

// A summary of an account, shown to a player who has to choose between two.
struct GSGameState {
    GSGameState() = default;
    GSGameState(std::int64_t coinBalance, std::int64_t xp, int level)
        : CoinBalance(coinBalance), XP(xp), Level(level) {}
    explicit GSGameState(const Services::GSData& data);

    bool HasData() const { return XP && CoinBalance && Level && *Level > 0; }

    std::optional<std::int64_t> CoinBalance, XP;
    std::optional<int> Level;
    std::string UserID;
};

// The player's position on a spin track: a sequence of outcomes that the backend has assigned to a machine.
struct PlayerSpinTrackData {
    std::string MachineId, SpinTrackId;
    int SpinNumber = 0;
};

}  // namespace Slots
