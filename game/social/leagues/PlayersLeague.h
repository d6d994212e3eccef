#pragma once

#include <memory>

// Functions for all screens of the leagues.
namespace Slots {

struct LeagueData;

bool AreLeaguesOpen();  // true if the leagues are enabled and the player has reached their level
std::shared_ptr<LeagueData> OwnStanding();  // may be null

// The sounds stay loaded until the player next leaves a machine.
void LoadLeagueSounds(const char* set = "Audio/AES_0_Leagues");

}  // namespace Slots
