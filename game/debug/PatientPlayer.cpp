#include "game/debug/PatientPlayer.h"

#include "engine/app/Driver.h"
#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "game/bonuses/pickem/filmed/PickemElementController.h"
#include "game/bonuses/pickem/filmed/PickemMasterController.h"
#include "game/lobby/preview/PreviewWindowController.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/SpinButtonController.h"
#include "game/machine_view/TopBarController.h"
#include "game/reels/IReelManager.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/dialogs/BaseDialog.h"
#include "game/state/player/Credit.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/wins/paytable/PaytableOverlay.h"
#include "services/backend/client/GS.h"

namespace Slots {
namespace {

using Engine::SceneObject;
using Buttons = std::vector<const SceneObject*>;

constexpr double kBetweenLooks = 0.1;  // checking what a finger can reach takes longer than a frame
// Time for the last press to take effect, and for the next one not to be taken for its second half.
constexpr double kAfterPress = Engine::kHaste + 0.05;

bool IsOutsideBars(const SceneObject& object) {
    return !object.GetInParents<TopBarController>() && !object.GetInParents<BottomBarController>();
}

bool IsAny(const SceneObject&) { return true; }

Buttons PressableBelow(const SceneObject& top, bool (*isWanted)(const SceneObject&) = IsAny) {
    Buttons pressable;
    for (const auto* button : top.GetAllInChildren<Engine::Button>())
        if (button->IsInteractable() && isWanted(button->Host()) &&
            Engine::Driver::CanBePressed(button->Host()))
            pressable.push_back(&button->Host());
    return pressable;
}

// Returns the button that closes the screen. If there is none, returns the largest button, and the right one
// of two equal ones, as in all prompts and tutorials.
const SceneObject* MainButton(const Buttons& buttons) {
    const auto weight = [](const SceneObject* button) {
        const Engine::Vector size = button->Area().Size();
        return std::tuple(button->Name() == "CloseButton", button->Name() == "BackButton",
                          button->Name() == "NotNowButton", std::lround(size.x * size.y),
                          button->WorldPosition().x);
    };
    return buttons.empty() ? nullptr : *std::ranges::max_element(buttons, {}, weight);
}

// Finds what has to be closed above a dialog. An open dropdown, perhaps of a dialog below, closes with a
// touch outside of it. The screen of another service, such as the support desk, lies above the dialog that
// has opened it.
const SceneObject* WayOutOfWhatCovers(const SceneObject& dialog) {
    for (const auto* dropdown : Engine::TheWorld().FindComponents<Engine::Dropdown>())
        if (dropdown->IsOpen()) return &dropdown->Host();
    if (!dialog.GetInChildren<Engine::Button>()) return nullptr;
    Buttons others = PressableBelow(Engine::TheWorld().Root());
    std::erase_if(others, [](const SceneObject* button) {
        const bool leadsOut = button->Name() == "CloseButton" || button->Name() == "BackButton";
        return !leadsOut || button->GetInParents<TopBarController>() ||
               button->GetInParents<OverlayManager>();
    });
    return MainButton(others);
}

const SpinButtonController* SpinButtonOf(const GameViewUIController& view) {
    const auto bar = view.BottomBarController();
    return bar ? bar->GetInChildren<SpinButtonController>() : nullptr;
}

}  // namespace

std::string PatientPlayer::WhatGoesOn() {
    if (const Overlay* dialog = OverlayManager::Instance()->TopOverlay())
        return AnswerDialog(*dialog, dialog->IsShowing());
    // A failed login asks how to continue.
    if (Engine::TheScenes().IsLoaded("LoadingView") && IsReadyToLook())
        for (const SceneObject* button : PressableBelow(Engine::TheWorld().Root()))
            if (button->Name() == "GuestButton") Press(*button, "LoginScreen");
    if (OverlayManager::Instance()->Views()->Find("Fading")) return "a window is fading";
    for (const auto scene : {"First", "LoadingView", "MachineTransition"})
        if (Engine::TheScenes().IsLoaded(scene)) return "the game is loading";
    if (Overlays::CoverControllerIsShowing()) return "the curtain is closed";
    if (Services::GS::OpenRequests() > 0) return "the backend has not answered";
    if (const auto view = GameViewUIController::Instance())
        if (std::string busy = WatchMachine(*view); !busy.empty()) return busy;
    if (IsSettling()) return "the account is being settled";
    const auto* window = Engine::TheWorld().FindComponent<PreviewWindowController>();
    return window && window->IsLoadingPreviewWindow() ? "a machine is being loaded" : "";
}

std::string PatientPlayer::AnswerDialog(const Engine::Component& dialog, bool isListening) {
    const std::string& name = Engine::ClassOf(dialog).name;
    if (isListening && IsReadyToLook()) {
        const Buttons own = PressableBelow(dialog.Host());
        if (const SceneObject* button = own.empty() ? WayOutOfWhatCovers(dialog.Host()) : MainButton(own))
            Press(*button, name);
    }
    return "the dialog " + name + " is open";
}

// A machine that only repeats its winning lines counts as idle.
std::string PatientPlayer::WatchMachine(const GameViewUIController& view) {
    if (view.Bonuses()->HasBonus()) {
        PlayBonus(view);
        return "a bonus is being played";
    }
    if (const auto* dialog = Engine::TheWorld().FindComponent<BaseDialog>())
        return AnswerDialog(*dialog, !dialog->IsHiding());
    if (const auto* paytable = Engine::TheWorld().FindComponent<PaytableOverlay>())
        return AnswerDialog(*paytable, true);
    const auto* button = SpinButtonOf(view);
    return button && button->WillSpin() ? "" : "the machine does not take the next spin";
}

// Bonus boards are too different to be understood. Of all buttons outside the bars, the player presses the
// one that was not pressed for the longest time. So it gets past picks that stay enabled after they were
// opened.
void PatientPlayer::PlayBonus(const GameViewUIController& view) {
    const auto machine = SlotsEngineGetCurrentGame();
    const bool areReelsTurning = machine && machine->ReelManager() && machine->ReelManager()->Spinning();
    if (std::exchange(_wereReelsTurning, areReelsTurning) != areReelsTurning) Engine::Driver::NoteProgress();
    if (!IsReadyToLook() || PickInFilm()) return;

    const SpinButtonController* spinButton = SpinButtonOf(view);
    Buttons buttons = PressableBelow(Engine::TheWorld().Root(), IsOutsideBars);
    if (spinButton && spinButton->IsAwaitedByBonus()) buttons.push_back(&spinButton->Host());
    if (buttons.empty()) return;
    const SceneObject* choice =
        *std::ranges::min_element(buttons, {}, [this](auto* button) { return PlaceInMemory(button); });
    if (PlaceInMemory(choice) < 0) Engine::Driver::NoteProgress();
    Press(*choice, choice->Name());
}

// A filmed scene has no buttons. It reacts to the position of the finger.
bool PatientPlayer::PickInFilm() {
    const auto* scene = Engine::TheWorld().FindComponent<PickemMasterController>();
    const auto elements = scene ? scene->FreeElements() : std::vector<PickemElementController*>();
    if (elements.empty()) return false;
    if (PlaceInMemory(&elements[0]->Host()) < 0) Engine::Driver::NoteProgress();
    Remember(elements[0]->Host(), elements[0]->Host().Name());
    for (const auto phase : {Engine::TouchPhase::Began, Engine::TouchPhase::Ended})
        Engine::TheInput().FeedTouch(Engine::Driver::kFinger, phase, scene->PixelOf(*elements[0]));
    return true;
}

bool PatientPlayer::IsReadyToLook() {
    const double now = Engine::Time().real;
    // The clock starts again with each run of the game.
    if (now >= _lastLook && now < _nextLook) return false;
    _lastLook = now;
    _nextLook = now + kBetweenLooks;
    return true;
}

void PatientPlayer::Press(const SceneObject& button, const std::string& name) {
    Remember(button, name);
    Engine::Driver::Tap(button);
}

void PatientPlayer::Remember(const SceneObject& button, const std::string& name) {
    std::erase_if(_pressed, [&](const auto& known) { return !known || known.Get() == &button; });
    _pressed.emplace_back(&button);
    _nextLook = _lastLook + kAfterPress;
    Engine::Driver::NotePress(name);
}

std::ptrdiff_t PatientPlayer::PlaceInMemory(const SceneObject* button) const {
    const auto known = std::ranges::find(_pressed, button, [](const auto& pressed) { return pressed.Get(); });
    return known == _pressed.end() ? -1 : known - _pressed.begin();
}

}  // namespace Slots
