#include <iostream>
#include <sstream>

#include "engine/app/Driver.h"
#include "game/core/DriverAdditions.h"
#include "game/startup/LocalServices.h"
#include "services/backend/LocalBackend.h"

namespace Slots {
namespace {

// The script step `as` sends a request in the name of one of the backend's own players:
//
//     as jonas SendFriendRequest {"SenderPlayerId": "town-jonas", "RecipientPlayerId": "$me"}
void AskAsTownsfolk(const std::string& rest) {
    std::istringstream words(rest);
    std::string name, event, attributes;
    if (!(words >> name >> event)) throw std::runtime_error("one of the townsfolk and an event are needed");
    std::getline(words, attributes);
    std::cout << LocalServices::Instance().Backend().AskAs(name, event,
                                                           attributes.empty() ? "{}" : attributes)
              << std::endl;
}

const DriverSteps::Addition townSteps([] { Engine::Driver::AddStep("as", AskAsTownsfolk); });

}  // namespace
}  // namespace Slots
