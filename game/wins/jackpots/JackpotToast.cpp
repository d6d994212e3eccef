/*
 * Compares a new bet with the last one and picks at most one message about the jackpots. The
 * conditions are tried in order and the first match wins; without a match the toast is hidden and
 * the result is false. Tier and bet are remembered for the next call.
 */
#include "game/wins/jackpots/JackpotToast.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/core/text/Format.h"
#include "game/slot/SlotClientUtils.h"
#include "game/slot/SlotsEngine.h"

namespace Slots {

using Engine::Component;
DESCRIBED(JackpotToast, Component);

bool JackpotToast::UpdateData(int newBetIndex) {
    using namespace SlotClientUtils;
    const auto machine =
        ExternalDataRepository::Instance().LobbyInformation().GetMachineInformation(SlotsEngineMachineName());
    const Tier highest = machine ? GetHighestAvailableTier(*machine) : std::nullopt;
    // Leaves the remembered values and the toast as they were.
    if (!highest) return false;
    const Tier reached = GetHighestQualifiedJackpotTier(machine.get(), newBetIndex);
    const int tierBefore = std::exchange(_currentJackpotTier, reached ? reached->GetJackpotIndex() : -1);
    const int betBefore = std::exchange(_currentBetIndex, newBetIndex);

    std::string text;
    // If the lowest tier starts at bet 4, going from 6 to 3 gives the third message, whatever the
    // tiers. Going down to a lower tier, but not below bet 4, gives the last one with that tier's
    // name.
    if (newBetIndex == betBefore && SlotsEngineCurrentGameIsBettingMax() &&
        tierBefore < highest->GetJackpotIndex())
        text = "Jackpots will become available as you level up!";
    else if (reached && newBetIndex > betBefore && _currentJackpotTier == tierBefore)
        text = "Raise your bet to increase your payout!";
    else if (newBetIndex < betBefore && newBetIndex < GetLowestAvailableTier(*machine)->minBetIndex)
        text = "Bet more to qualify for jackpots.";
    else if (reached && _currentJackpotTier != tierBefore)
        text = Format("You now qualify for {0} jackpots!", reached->name);
    _jackpotToastText->SetText(text);
    _toastContainer->SetActive(!text.empty());
    return !text.empty();
}

}  // namespace Slots
