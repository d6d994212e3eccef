/*
 * Decides whether a machine gets a jackpot page, and hides the parts for tiers that it lacks.
 * IsNeeded asks the current profile, while TiersOf asks the lobby's data, so the two can differ.
 */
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

std::vector<PersonalProgJackpotTier> JackpotsPaytablePage::TiersOf(const SlotGame& machine) {
    const auto information =
        ExternalDataRepository::Instance().LobbyInformation().GetMachineInformation(machine.MachineName());
    // Missing information or a missing ticker ends in an empty list, for which Load hides all
    // three tiers.
    const auto ticker = information ? information->JackpotTickerLobbyInformation() : nullptr;
    return ticker ? ticker->JackpotTiers() : std::vector<PersonalProgJackpotTier>();
}

void JackpotsPaytablePage::Load() {
    const auto tiers = TiersOf(Machine());
    // A tier is matched by its exact name, which is also the name of its child.
    for (const char* name : {"Grand", "Major", "Minor"})
        if (std::ranges::none_of(tiers, [&](auto& tier) { return tier.name == name; }))
            Host().Find(name)->SetActive(false);
}

}  // namespace Slots
