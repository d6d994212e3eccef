/*
 * Shows a jackpot that grows with time, computed from a start time instead of being fetched for
 * each frame. AssignLobbyTileInformation has to come before OnStarted, which looks up the machine
 * by its id and hides the object if there is no grand tier. The start time comes from the player's
 * saved machine state and later from jackpot messages, both through UpdateProgressiveState.
 * OnFrame turns the elapsed time into text and sends it out through _jackpotValueUpdate.
 */
#include "game/lobby/tiles/JackpotTicker.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/core/numbers/Times.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "game/state/ScriptMessages.h"
#include "game/state/ServerDateTime.h"
#include "game/state/machines/PersonalProgJackpotTier.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/widgets/RectTransformExtensions.h"

namespace Slots {

using Engine::Component;
DESCRIBED(JackpotTicker, Component);

static constexpr const char* _grandTierName = "Grand";

void JackpotTicker::AssignLobbyTileInformation(const LobbyTileInformation& lobbyTileInformation) {
    _lobbyTileInformation = lobbyTileInformation;
}

void JackpotTicker::OnStarted() {
    const std::string& id = _lobbyTileInformation.MachineId;
    const auto machine = ExternalDataRepository::Instance().LobbyInformation().GetMachineInformation(id);
    const auto ticker = machine ? machine->JackpotTickerLobbyInformation() : nullptr;
    if (!ticker ||
        std::ranges::none_of(ticker->JackpotTiers(), [](auto& tier) { return tier.name == _grandTierName; }))
        return Host().SetActive(false);

    // Set only once a grand tier has been found, so OnFrame can take a null pointer to mean that
    // there is nothing to show.
    _progressionJackpotTierInformation = ticker;
    ScriptMessage_ProgressiveJackpot::Listener.Add(this, &JackpotTicker::OnJackpotWon);
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    const auto state = player ? player->GetMachineState(id) : nullptr;
    // Without a saved state the time is empty, and counting starts from the current server time.
    UpdateProgressiveState(state ? state->Grand : "", _grandTierName, id);
}

// ---- The start of the counting ----

void JackpotTicker::OnJackpotWon(const ScriptMessage_ProgressiveJackpot& message) {
    const Services::GSData data = message.Data();
    // A missing key becomes an empty string. Without a tier name the message is then ignored;
    // without a timestamp the count restarts from now.
    const auto text = [&](const char* key) { return data.GetString(key).value_or(""); };
    UpdateProgressiveState(text("resetTimestamp"), text("tierName"), text("internalMachineName"));
}

void JackpotTicker::UpdateProgressiveState(const std::string& argResetTime, const std::string& argJackpotTier,
                                           const std::string& argMachineName) {
    // The listener also hears of wins on other machines and tiers, and those must not reset this
    // ticker.
    if (argMachineName != _lobbyTileInformation.MachineId || argJackpotTier != _grandTierName) return;
    if (const auto time = GameUtils::ParseDateTime(argResetTime)) {
        _startTime = *time;
        return;
    }
    // Keeps the ticker usable without a valid time: no time has elapsed yet, so the growth begins
    // from here.
    _startTime = ServerDateTime::Instance().Now();
    Engine::LogWarning(
        argResetTime.empty()
            ? "We didn't receiver a start time (GameSparks: resetTimeStamp) from our progressive jackpot "
              "data object! Using the current server date time"
            : "We couldn't parse the start time (GameSparks: resetTimeStamp) from our progressive jackpot "
              "data object! Using the current server date time");
}

// ---- Display ----

void JackpotTicker::OnFrame() {
    if (!_progressionJackpotTierInformation) return;
    // Corners are counted again only after the tile has moved; in between, the last result stands.
    // One visible corner is enough.
    if (const Engine::Vector position = Host().WorldPosition(); position != _previousPosition) {
        _previousPosition = position;
        _visible = RectTransformExtensions::CountCornersVisible(Host()) > 0;
    }
    if (!_visible) return;
    const auto& ticker = *_progressionJackpotTierInformation;
    // Negative limits become 0 before the cast, which would otherwise turn them into huge unsigned
    // numbers. The maximum is then raised to at least the minimum: limits of 1000 and 200 become
    // 1000 and 1000.
    const auto minimum = std::uint64_t(std::max<std::int64_t>(ticker.TickerMinimum(), 0));
    const auto maximum = std::max(minimum, std::uint64_t(std::max<std::int64_t>(ticker.TickerMaximum(), 0)));
    _jackpotValueUpdate(
        ToText(GameUtils::ComputeProgressiveValue(_startTime, ServerDateTime::Instance().Now(),
                                                  double(ticker.TickerIncrementingRate()), minimum, maximum),
               "n0"));
}

}  // namespace Slots
