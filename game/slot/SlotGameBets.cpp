/*
 * Turns the shared bet index into an amount from the running machine's list, and moves the index.
 * The readers go back to AvailableBets on each call, so a change of machine takes effect at once.
 * An index that does not fit is corrected when CurrentBetAmount is read.
 */
#include "engine/object/Log.h"
#include "game/core/text/Format.h"
#include "game/reels/MachineConfigMessage.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"

// The bet. All machines share one index; here it selects from the bets of the running machine.
namespace Slots {
namespace {

// Returns a reference, hence the static empty list for the time when no machine or message exists.
const std::vector<std::int64_t>& AvailableBets() {
    static const std::vector<std::int64_t> none;
    if (SlotGod::IsNull()) return none;
    const auto& message = SlotGod::Instance()->MachineConfigMessage();
    return message ? message->AvailableBets : none;
}

std::int32_t LastBetIndex() { return std::int32_t(AvailableBets().size()) - 1; }

}  // namespace

void SlotGame::SetBetIndex(std::int32_t betIndex) {
    // Stored before the notification, so that a handler that asks for the current bet gets the new
    // one.
    _betIndex = betIndex;
    BetIndexChanged(betIndex);
}

std::uint64_t SlotGame::CurrentBetAmount() {
    const auto& bets = AvailableBets();
    if (bets.empty()) {
        Engine::LogError("The machine has no bets");
        return 0;
    }
    if (_betIndex < 0 || _betIndex > LastBetIndex()) {
        Engine::LogWarning(Format("Invalid BetIndex: {0}/{1}", _betIndex, bets.size()));
        // With 5 bets, index 7 becomes 4 and index -2 becomes 0.
        SetBetIndex(_betIndex < 0 ? 0 : LastBetIndex());
    }
    return std::uint64_t(bets[std::size_t(_betIndex)]);
}

std::uint64_t SlotGame::GetBetAmount(std::uint32_t betIndex) {
    const auto& bets = AvailableBets();
    return betIndex < bets.size() ? std::uint64_t(bets[betIndex]) : CurrentBetAmount();
}

std::uint64_t SlotGame::GetMinBetAmount() const {
    return AvailableBets().empty() ? 0 : std::uint64_t(AvailableBets().front());
}
std::uint64_t SlotGame::GetMaxBetAmount() const {
    return AvailableBets().empty() ? 0 : std::uint64_t(AvailableBets().back());
}

bool SlotGame::IsBettingMin() const { return _betIndex < 1; }
// Also true without bets, as the last index is then -1.
bool SlotGame::IsBettingMax() const { return _betIndex >= LastBetIndex(); }

void SlotGame::SetMaxBet() {
    if (!AvailableBets().empty()) SetBetIndex(LastBetIndex());
}

}  // namespace Slots
