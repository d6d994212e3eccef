#include "services/backend/store/LeagueBonus.h"

namespace Services {

float LeagueBenefit(const Act&, std::string_view) { return 0; }  // nobody has a place in a league

}  // namespace Services
