#pragma once

#include <memory>

// What all screens of the leagues share.
namespace Slots {

struct LeagueData;

bool AreLeaguesOpen();                      // they are switched on, and he has their level
std::shared_ptr<LeagueData> OwnStanding();  // may be none

// Until the player next leaves a machine.
void LoadLeagueSounds(const char* set = "Audio/AES_0_Leagues");

}  // namespace Slots
