// Script steps for the rewards:
//
//     location 50.1 -5       sets the position of the device
//     location off           switches its location service off
#include <sstream>

#include "engine/app/Driver.h"
#include "engine/scene/World.h"
#include "game/core/DriverAdditions.h"
#include "game/retention/rewards/store/RealWorldRewardsStoreContainer.h"
#include "game/startup/LocalServices.h"
#include "game/state/GameState.h"
#include "services/backend/LocalBackend.h"
#include "services/device/DeviceSheet.h"
#include "services/location/LocalLocation.h"
#include "services/rewards/RewardsService.h"

namespace Slots {
namespace {

using Services::LocalLocation;

// Reads the latitude first and then the longitude, so "50.1 -5" gives 50.1 and -5. If `rest` does
// not begin with two numbers, this throws before the position is changed.
void MoveDevice(const std::string& rest) {
    if (rest == "off") return LocalLocation::OnThisDevice().SetPosition(std::nullopt);
    LocalLocation::Fix fix;
    if (!(std::istringstream(rest) >> fix.latitude >> fix.longitude))
        throw std::runtime_error("a latitude and a longitude are needed, or off");
    LocalLocation::OnThisDevice().SetPosition(fix);
}

// Throws instead of returning a reason to wait, because the script itself has to press one of the
// two buttons.
std::string WhatTheDeviceAsks() {
    if (const std::string asked = Services::DeviceSheet::OpenQuestion(); !asked.empty())
        throw DriverSteps::DecisionNeeded("the " + asked + " is open: press AllowButton or DenyButton");
    return "";
}

// An empty text means that nothing is being fetched; this includes a world without the store.
std::string WhatTheRewardsDo() {
    const auto* store = Engine::TheWorld().FindComponent<RealWorldRewardsStoreContainer>();
    return store && store->IsFetching() ? "the rewards are being fetched" : "";
}

// This object exists for its constructor, which receives the registrations during static
// initialization.
const DriverSteps::Addition rewardSteps([] {
    Engine::Driver::AddStep("location", MoveDevice);
    Engine::Driver::AddBusyCheck(WhatTheDeviceAsks);
    Engine::Driver::AddBusyCheck(WhatTheRewardsDo);
    DriverSteps::AddService("Rewards",
                            [](auto& fault) { LocalServices::Instance().Rewards().SetFault(fault); });
    // The fault goes to the same device location that the `location` step moves.
    DriverSteps::AddService("Location", [](auto& fault) { LocalLocation::OnThisDevice().SetFault(fault); });
    DriverSteps::AddState([](auto& state) {
        // `bucks` is the amount in the game state, or 0 while `w` is null. `accountBucks` comes
        // from the book of the backend, so a script can compare the two.
        state["bucks"] = TheGameState().w ? TheGameState().w->GetRuror() : 0;
        state["accountBucks"] = LocalServices::Instance().Backend().BalancesInBook().rewardPoints;
    });
});

}  // namespace
}  // namespace Slots
