#include "game/wins/jackpots/JackpotsPaytablePage.h"

#include "engine/object/Described.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/machines/PersonalProgJackpotTier.h"

namespace Slots {

DESCRIBED(JackpotsPaytablePage, BasePaytablePage);

bool JackpotsPaytablePage::IsNeeded() {
    const auto& profile = TheGameState().CurrentMachineProfile;
    return profile && profile->IsJackpotEnabled();
}

void JackpotsPaytablePage::Load() {
    const auto machine =
        ExternalDataRepository::Instance().LobbyInformation().GetMachineInformation(Machine().MachineName());
    const auto ticker = machine ? machine->JackpotTickerLobbyInformation() : nullptr;
    if (!ticker) return;
    for (const char* name : {"Grand", "Major", "Minor"})
        if (std::ranges::none_of(ticker->JackpotTiers(), [&](auto& tier) { return tier.name == name; }))
            Host().Find(name)->SetActive(false);
}

}  // namespace Slots
