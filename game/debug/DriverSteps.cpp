/*
 * Connects the game with the script driver. `AddDriverSteps` registers the steps, the finder for
 * lobby tiles and the busy check. The step `state` prints what `State` gathers from the scenes,
 * the game state, the backend and the open dialogs, and other parts of the game may add fields to
 * it. The step `service` parses its words into a `Fault` and passes it to an added service or to
 * the local backend.
 */
#include "game/debug/DriverSteps.h"

#include <iostream>
#include <sstream>

#include "engine/app/Driver.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/debug/PatientPlayer.h"
#include "game/lobby/tiles/LobbyTileScrollController.h"
#include "game/slot/SlotsEngine.h"
#include "game/startup/LocalServices.h"
#include "game/state/GameState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "services/backend/LocalBackend.h"

namespace Slots {
namespace {

// ---- state ----

boost::json::array Dialogs() {
    boost::json::array names;
    // Entries of the stack can be empty and are skipped.
    for (const auto& dialog : OverlayManager::Instance()->OverlayStack())
        if (dialog) names.emplace_back(Engine::ClassOf(*dialog).name);
    return names;
}

boost::json::array Machines() {
    boost::json::array ids;
    // Outside the lobby the list is empty, which does not mean that all machines are locked.
    if (!TheGameState().InLobbyScene()) return ids;
    for (const auto& machine : ExternalDataRepository::Instance().LobbyInformation().AllMachines())
        if (machine->Unlocked()) ids.emplace_back(machine->MachineId());
    return ids;
}

// Returns the name of the machine's state.
boost::json::value MachineStateName() {
    // The state's number is the index, so the names must keep the order of the machine's state
    // enum. A new state needs its name at the same place.
    static constexpr const char* names[] = {"Idle",
                                            "Spinning",
                                            "SpinningAfterResult",
                                            "SpinningFinished",
                                            "Evaluating",
                                            "PreBonusRewardingPaylines",
                                            "PreBonusRewardingDone",
                                            "PreBonus",
                                            "Bonus",
                                            "RewardingScatter",
                                            "RewardingPaylines",
                                            "RewardingCascadingPaylines",
                                            "RewardingDone",
                                            "Reset"};
    const auto machine = SlotsEngineGetCurrentGame();
    // Gives JSON null if no machine is running.
    return machine ? boost::json::value(names[int(machine->CurrentState())]) : boost::json::value();
}

// ---- service ----

void SpoilAnswer(const std::string& rest) {  // `rest` is "EVENT FAULT [SECONDS]"
    using Services::Fault;
    static const std::map<std::string, Fault::Kind, std::less<>> kinds{{"refuse", Fault::kRefuse},
                                                                       {"late", Fault::kLate},
                                                                       {"silent", Fault::kSilent},
                                                                       {"broken", Fault::kBroken}};
    std::istringstream words(rest);
    std::string event, kind;
    Fault fault;
    words >> event >> kind;
    const auto known = kinds.find(kind);
    // A missing word leaves `kind` empty, which is not in the table either, so an incomplete step
    // ends here too.
    if (known == kinds.end())
        throw std::runtime_error("an event and refuse, late, silent or broken are needed");
    fault.kind = known->second;
    // Only "late" needs a number. For the other kinds, further words are not read.
    if (fault.kind == Fault::kLate && !(words >> fault.seconds))
        throw std::runtime_error("the seconds are missing: service GetSpin late 5");
    const auto& added = DriverSteps::AddedServices();
    // Added services come first: if one has the name of a backend event, the backend doesn't get
    // the fault.
    if (const auto service = added.find(event); service != added.end()) return service->second(fault);
    LocalServices::Instance().Backend().SetFault(event, fault);
}

// ---- press MACHINE ----

Engine::SceneObject* FindTile(const std::string& machineId) {
    // Asks one strip after the other and takes the first tile that is returned. The result is null
    // if no strip shows the machine.
    for (auto* strip : Engine::TheWorld().FindComponents<LobbyTileScrollController>())
        if (Engine::SceneObject* tile = strip->ShowMachine(machineId)) return tile;
    return nullptr;
}

}  // namespace

void AddDriverSteps() {
    // The static variable runs the registration on the first call only, so further calls add no
    // step twice.
    static const bool once = [] {
        Engine::Driver::AddStep("state", [](auto&) { std::cout << DriverSteps::State() << std::endl; });
        Engine::Driver::AddStep("service", SpoilAnswer);
        Engine::Driver::AddStep(
            "outcome", [](const std::string& name) { LocalServices::Instance().Backend().SetOutcome(name); });
        Engine::Driver::AddFinder(FindTile);
        DriverSteps::InstallAdditions();
        // The check owns its `PatientPlayer` and is mutable, because the player remembers its
        // presses and the time of its last look from call to call.
        Engine::Driver::AddBusyCheck([player = PatientPlayer()]() mutable { return player.WhatGoesOn(); });
        return true;
    }();
    (void)once;
}

// Builds the line anew on each call. `RestlessPlayer` also uses it, to compare "coins" with
// "account" and to describe a failure, so these two names must stay.
boost::json::object DriverSteps::State() {
    const GameState& state = TheGameState();
    const std::string& machine = state.GetCurrentTheme();
    boost::json::object line{
        {"scenes", boost::json::value_from(Engine::TheScenes().Names())},
        {"coins", state.w ? state.w->GetCoins() : 0},
        {"account", LocalServices::Instance().Backend().CoinsInBook()},
        {"level", state.Level()},
        {"machines", Machines()},
        {"machine", state.InGameScene() ? boost::json::value(machine) : boost::json::value()},
        {"machineState", MachineStateName()},
        {"dialogs", Dialogs()}};
    // Comes last, so that the additions receive a line that already has all the fields above.
    DriverSteps::WriteAddedState(line);
    return line;
}

}  // namespace Slots
