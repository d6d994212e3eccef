#include "game/debug/DriverSteps.h"

#include <iostream>

#include "engine/app/Driver.h"
#include "engine/object/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/bonuses/BaseDialog.h"
#include "game/lobby/MasterSceneNames.h"
#include "game/lobby/preview/PreviewWindowController.h"
#include "game/lobby/tiles/LobbyTileScrollController.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/SlotsEngine.h"
#include "game/machine_view/SpinButtonController.h"
#include "game/startup/LocalServices.h"
#include "game/startup/state/GameState.h"
#include "game/ui/dialogs/LoadingIndicator.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "services/backend/LocalBackend.h"

namespace Slots {
namespace {

// ---- state ----

boost::json::array Dialogs() {
    boost::json::array names;
    for (const auto& dialog : OverlayManager::Instance()->OverlayStack())
        if (dialog) names.emplace_back(Engine::ClassOf(*dialog).name);
    return names;
}

boost::json::array Machines() {
    boost::json::array ids;
    if (!TheGameState().InLobbyScene()) return ids;
    for (const auto& machine : ExternalDataRepository::Instance().LobbyInformation().AllMachines())
        if (machine->Unlocked()) ids.emplace_back(machine->MachineId());
    return ids;
}

// What the machine does, by the name of its state.
boost::json::value MachineState() {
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
    const SlotGame* machine = SlotsEngineGetCurrentGame();
    return machine ? boost::json::value(names[int(machine->CurrentState())]) : boost::json::value();
}

void PrintState(const std::string&) {
    const GameState& state = TheGameState();
    const std::string& machine = state.GetCurrentTheme();
    std::cout << boost::json::object{{"scenes", boost::json::value_from(Engine::TheScenes().Names())},
                                     {"coins", state.w ? state.w->GetCoins() : 0},
                                     {"account", LocalServices::Instance().Backend().CoinsInBook()},
                                     {"level", state.Level()},
                                     {"machines", Machines()},
                                     {"machine", state.InGameScene() ? boost::json::value(machine)
                                                                     : boost::json::value()},
                                     {"machineState", MachineState()},
                                     {"dialogs", Dialogs()}}
              << std::endl;
}

// ---- service ----

void SpoilAnswer(const std::string& rest) {  // EVENT FAULT [SECONDS]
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
    if (known == kinds.end())
        throw std::runtime_error("an event and refuse, late, silent or broken are needed");
    fault.kind = known->second;
    if (fault.kind == Fault::kLate && !(words >> fault.seconds))
        throw std::runtime_error("the seconds are missing: service GetSpin late 5");
    LocalServices::Instance().Backend().SetFault(event, fault);
}

// ---- press MACHINE ----

Engine::SceneObject* FindTile(const std::string& machineId) {
    for (auto* strip : Engine::TheWorld().FindComponents<LobbyTileScrollController>())
        if (Engine::SceneObject* tile = strip->ShowMachine(machineId)) return tile;
    return nullptr;
}

// ---- wait idle ----

// The largest one; of two the right one, as in every prompt.
const Engine::SceneObject* MainButton(const Engine::Component& dialog) {
    const Engine::Button* best = nullptr;
    const auto weight = [](const Engine::Button& button) {
        const Engine::Vector size = button.Host().Area().Size();
        return std::pair(std::lround(size.x * size.y), button.Host().WorldPosition().x);
    };
    for (const auto* button : dialog.Host().GetAllInChildren<Engine::Button>())
        if (button->IsInteractable() && (!best || weight(*button) > weight(*best))) best = button;
    return best ? &best->Host() : nullptr;
}

std::string AnswerDialog(const Engine::Component& dialog, bool canBeAnswered) {
    const std::string& name = Engine::ClassOf(dialog).name;
    constexpr double kPatience = 2;  // some dialogs don't hear the first press
    static Engine::Ref<const Engine::Component> answered;
    static double again = 0;
    const bool isAnswered = answered.Get() == &dialog && Engine::Time().real < again;
    const Engine::SceneObject* button = canBeAnswered && !isAnswered ? MainButton(dialog) : nullptr;
    if (!button) return "the dialog " + name + " is open";
    answered = &dialog;
    again = Engine::Time().real + kPatience;
    std::cout << name << std::endl;
    Engine::Driver::Tap(*button);
    return "the dialog " + name + " was answered";
}

// Winning lines may go on cycling: the player needs not wait for them.
std::string WhatTheMachineDoes() {
    const auto* view = GameViewUIController::Instance();
    if (!view) return "";
    if (const auto* dialog = Engine::TheWorld().FindComponent<BaseDialog>())
        return AnswerDialog(*dialog, !dialog->IsHiding());
    const auto* bar = view->BottomBarController();
    const auto* button = bar ? bar->GetInChildren<SpinButtonController>() : nullptr;
    return button && button->WillSpin() ? "" : "the machine does not take the next spin";
}

std::string WhatGoesOn() {
    if (const Overlay* dialog = OverlayManager::Instance()->TopOverlay())
        return AnswerDialog(*dialog, dialog->IsShowing());
    for (const auto scene : {"First", "LoadingView", "MachineTransition"})
        if (Engine::TheScenes().IsLoaded(scene)) return "the game is loading";
    if (Overlays::CoverControllerIsShowing()) return "the curtain is closed";
    if (Services::GS::OpenRequests() > 0) return "the backend has not answered";
    const auto* window = Engine::TheWorld().FindComponent<PreviewWindowController>();
    if (window && window->IsLoadingPreviewWindow()) return "a machine is being loaded";
    return WhatTheMachineDoes();
}

}  // namespace

void AddDriverSteps() {
    static const bool once = [] {
        Engine::Driver::AddStep("state", PrintState);
        Engine::Driver::AddStep("service", SpoilAnswer);
        Engine::Driver::AddStep(
            "outcome", [](const std::string& name) { LocalServices::Instance().Backend().SetOutcome(name); });
        Engine::Driver::AddFinder(FindTile);
        Engine::Driver::AddBusyCheck(WhatGoesOn);
        return true;
    }();
    (void)once;
}

}  // namespace Slots
