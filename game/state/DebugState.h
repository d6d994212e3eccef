#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Slots {

enum class GameDebugButtonType { Misc, None };
enum class LobbyDebugButtonType { ErrorToast, ErrorPrompt, FacebookIncentivePrompt, Misc, None };
enum class OverrideTileSizeType { Tall, Short, None };
enum class OverrideLobbyFeatureButtons { On, Off, None };

// Switches for developers. They are reset when the game starts.
class DebugState {
public:
    void LeavingMachineReset();

    bool StochasticTestModeEnabled() const { return _StochasticTestModeEnabled; }
    void SetStochasticTestModeEnabled(bool enabled);
    float LobbyScrollMultiplier() const { return _lobbyScrollMultiplier; }
    void SetLobbyScrollMultiplier(float multiplier);  // ignores values that are not above 0

    int DebugReelsType = -1, DebugFreeSpinsType = -1;  // override the machine's reels; -1 for its own
    int FakeGifts = 0;
    bool LogSpinsToDisk = false;
    int SpinsLoggedInSession = 0;
    bool DebugFTUE = false;  // starts a tutorial of three built-in steps
    bool SkipFTUE = false;
    int StochasticTestModeSequence = 0;
    bool AlwaysShowRatePrompt = false;
    Slots::GameDebugButtonType GameDebugButtonType = Slots::GameDebugButtonType::None;
    Slots::LobbyDebugButtonType LobbyDebugButtonType = Slots::LobbyDebugButtonType::None;
    std::string OverrideVersionNumber;
    Slots::OverrideTileSizeType OverrideTileSizeType = Slots::OverrideTileSizeType::None;
    bool ForceFacebookIncentivePayout = false;
    Slots::OverrideLobbyFeatureButtons OverrideLobbyFeatureButtons = Slots::OverrideLobbyFeatureButtons::None;
    int requiredSpins = 1, requiredSpinsAmount = 0;
    std::int64_t DebugTargetPaylines = 0;

    // Chosen in the reel selector: a stop for each reel, and the same for each free spin.
    using Stops = std::vector<int>;
    std::optional<Stops> CustomStops, LastCustomStops;
    std::optional<std::vector<Stops>> FreeSpinCustomStops;
    std::string CustomReelSetName, FreeSpinCustomReelSetName;  // the reel set that the selector has shown
    // The machine for which `FreeSpinCustomStops` were chosen.
    std::string FreeSpinCustomMachineName;

    std::optional<Engine::Instant> StochasticTestStartTime;
    bool ForceFailedSpinRequest = false;
    bool UseLocalSpinServer = false;
    bool AlwaysShowMachineWelcomeMessage = false, HideDebugUI = false, ShowFeatureRewardPrompts = false;
    bool ForceStoreErrors = false;
    std::int64_t XPMultiplier = 1;
    bool SkipFacebook = false;
    int FreeSpinsLimit = 0;
    bool ForceNeverSleep = false;
    bool ForceFakeMaxBetIncrease = false;  // makes the level-up dialog announce a higher bet
    bool ForceFakeMachineUnlock = false, ShowSpinSpeedMode = false, GotoTestGameViewNoGraphics = false;
    bool AddFPSGraphToGameViewUI = false;
    bool IsClearEverything = false;  // all data are being deleted, so nothing may be saved any more

    bool OverrideZaviruFreeSpinsWinIndex = false;
    int FreeSpinsWinIndex = 0;
    bool OverrideWeightedReelWindowReplacementIndex = false;
    std::optional<int> ReelWindowReplacementIndex;
    bool OverrideZandrelWatermarkPoolIndex = false;
    std::optional<int> ZandrelWatermarkPoolIndex, DozuzozuvBonusForceArrows;

private:
    bool _StochasticTestModeEnabled = false;
    float _lobbyScrollMultiplier = 1;
};

}  // namespace Slots
