/*
 * Counts spins for the session and the round, adds up the bets of paid spins, and keeps short text
 * histories of spins and backend replies. The histories share `Remember`, which limits their
 * length. The two reply lists are optional, and while one has no value, its replies are dropped.
 */
#include <boost/algorithm/string/join.hpp>

#include <ranges>

#include "game/core/collections/Lists.h"
#include "game/core/json/MaskTokens.h"
#include "game/core/numbers/Numbers.h"
#include "game/state/GameState.h"
#include "services/backend/client/GSResponse.h"

// Counts play, and keeps records for the support.
namespace Slots {

void GameState::LogSpin(bool freeSpin) {
    // Clears the flag and resets before counting, so the spin that opens a round is counted in it.
    // A reset further down would wipe that spin.
    if (std::exchange(RoundIncrement, false)) ResetRoundValues();
    ++SessionSpins;
    ++RoundSpins;
    if (freeSpin) {
        ++SessionFreeSpinNumber;
        ++RoundFreeSpinNumber;
        // Free spins are in the totals, but they add no bet and count neither as auto nor as
        // normal spins.
        return;
    }
    IncrementNumberOfSpins = true;
    ++(IsAutoSpinMode ? SessionAutoSpinNumber : SessionNormalSpinNumber);
    ++(IsAutoSpinMode ? RoundAutoSpinNumber : RoundNormalSpinNumber);
    LifetimeBetAmount =
        GameUtils::AddValue(LifetimeBetAmount, GameUtils::Convert(SlotsEngineGetTotalBetAmount()));
}

// Assigns a fresh base part, so the counters of that struct start anew while the rest of the game
// state stays.
void GameState::ResetSessionValues() { static_cast<SessionCounters&>(*this) = {}; }
void GameState::ResetRoundValues() {
    static_cast<RoundCounters&>(*this) = {};
    RoundStart = Engine::Now();
}
void GameState::ClearAutoSpinVariables() { static_cast<AutoSpinCounters&>(*this) = {}; }

// ---- Records for the support ----

namespace {

void Remember(std::vector<std::string>& records, std::string record, std::size_t most) {
    records.push_back(std::move(record));
    // Each call adds one record, so dropping one is enough. With a limit of 3, the fourth record
    // pushes out the first.
    if (records.size() > most) records.erase(records.begin());
}

}  // namespace

void GameState::AddSpinRecord(const std::string& theme, const std::vector<std::optional<int>>& stops) {
    std::vector<std::string> shown;
    // A stop without a value leaves a gap, which keeps the positions: 4, none, 7 on theme X become
    // "X(4, , 7)".
    for (const auto& stop : stops) shown.push_back(stop ? std::to_string(*stop) : "");
    Remember(spinRecords, theme + "(" + boost::join(shown, ", ") + ")", MAX_SPIN_RECORDS);
}

std::string GameState::SpinRecordString() const {
    if (spinRecords.empty()) return "None";
    // `Remember` appends at the back, hence the reversed copy.
    return boost::join(std::vector(spinRecords.rbegin(), spinRecords.rend()), " ");
}

void GameState::AddServerResponseSuccess(const Services::LogEventResponse& logEventResponse) {
    if (!logEventResponse.BaseData() || !PreviousServerSuccessfulResponses) return;
    // May be sent to the support, so it must hold no tokens.
    const std::string reply = TextWithoutTokens(logEventResponse.BaseData().Members());
    Remember(*PreviousServerSuccessfulResponses, "Success:\n" + reply, MAX_LOG_EVENT_RESPONSES);
}

void GameState::AddServerResponseFailure(const std::string& exception) {
    if (!PreviousServerFailureResponses) return;
    Remember(*PreviousServerFailureResponses, "Errors:\n" + exception, MAX_LOG_EVENT_RESPONSES);
}

std::string GameState::ServerResultString(std::optional<int> count) const {
    if (!PreviousServerSuccessfulResponses || IsNullOrEmpty(PreviousServerFailureResponses)) return "";
    std::string text;
    for (const auto* records : {&*PreviousServerSuccessfulResponses, &*PreviousServerFailureResponses})
        for (const std::string& record : *records | std::views::take(count.value_or(MAX_LOG_EVENT_RESPONSES)))
            text += (text.empty() ? "\n" : "\n\n") + record;
    return text.empty() ? "None" : text;
}

}  // namespace Slots
