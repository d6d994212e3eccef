/*
 * Builds a jackpot result with fixed amounts for the chosen symbols.
 */
#include "game/debug/stubs/SymbolTriggeredJackpotStubUtilities.h"

namespace Slots {

std::shared_ptr<SpinModel::ZaviruProgressiveResult> SymbolTriggeredJackpotStubUtilities::BuildResult(
    AwardTypes awardType) {
    constexpr std::int64_t kWon = 20, kNext = 40;
    constexpr std::pair<AwardTypes, const char*> kJackpots[] = {
        {AwardTypes::Pic2, "PIC2"}, {AwardTypes::Pic3, "PIC3"}, {AwardTypes::Pic4, "PIC4"}};
    auto result = std::make_shared<SpinModel::ZaviruProgressiveResult>();
    auto& won = result->WinningJackpots.emplace();
    auto& next = result->NextWinningJackpots.emplace();
    for (const auto& [type, symbol] : kJackpots) {
        // `All` lets the three entries pass, for a total of 3 * 20 = 60; `Pic3` passes only its
        // own, for 20.
        if (awardType != type && awardType != AwardTypes::All) continue;
        won[symbol] = kWon;
        next[symbol] = kNext;
        result->TotalPayout = result->TotalPayout.value_or(0) + kWon;
    }
    // The total stays empty if no entry matched, so `None` gives null.
    return result->TotalPayout ? result : nullptr;
}

}  // namespace Slots
