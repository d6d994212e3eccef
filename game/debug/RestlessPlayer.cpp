/*
 * Plays the game at random to find faults. `Play` alternates between a random deed, some frames of
 * waiting and a look at the log. Now and then it rests: it waits until the game is idle and then
 * checks loops, music and balance. The member `Frames` does more than pass time, since it reopens
 * a game that has quit and records where each loop and each music began, which the checks rely on.
 * A failed check throws, and `Play` adds the game's state and the last deeds to the message.
 */
#include "game/debug/RestlessPlayer.h"

#include <limits>

#include "engine/app/Application.h"
#include "engine/app/Driver.h"
#include "engine/input/Pointers.h"
#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "engine/ui/InputField.h"
#include "game/audio/AudioManager.h"
#include "game/debug/DriverSteps.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/slot/SlotsEngine.h"
#include "game/startup/LocalServices.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "services/backend/LocalBackend.h"

namespace Slots {
namespace {

namespace Driver = Engine::Driver;

constexpr int kPressesBetweenRests = 50;  // on average
// The number of deeds that are kept for the message of a failure.
constexpr std::size_t kDeedsToTell = 25;

const DriverSteps::Addition restlessStep([] {
    Driver::AddStep("restless", [](const std::string& presses) {
        // Each `restless` step draws a new seed, so two runs with the same number of presses
        // differ.
        const int seed = Engine::RandomInteger(0, std::numeric_limits<int>::max());
        RestlessPlayer(std::uint32_t(seed)).Play(std::stoi(presses));
    });
});

// If the player has quit the game, opens it again.
void ComeBackIfItHasEnded() {
    if (!Engine::TheApplication().IsQuitting()) return;
    // The frame that follows lets the reopened game run once before the player goes on.
    Engine::TheApplication().OpenAgain();
    Driver::Frames(1);
}

// Both lobbies have the same music, so they count as one place. It begins on the way there.
constexpr const char* kLobby = "the lobby";
std::string PlaceOfMusic() {
    const std::string& scene = Engine::TheScenes().Active().Name();
    return TheGameState().InLobbyScene() || scene == MasterSceneNames::s_LoadingView ? kLobby : scene;
}

}  // namespace

void RestlessPlayer::Play(int presses) try {
    // Problems from before this run must not make it fail.
    Engine::LoggedProblems().clear();
    Frames(1);  // the services start in the first frame of the game
    // Pauses, spoiled answers and wished outcomes don't count as presses, so a run has more deeds
    // than `presses`.
    while (_presses < presses) {
        const int before = _presses;
        DoAnything();
        // A third of the waits take 0 to 3 frames, so that presses fall into running animations.
        // One in nine lasts up to 239 frames, and the others up to 39.
        Frames(OneIn(3) ? Below(4) : OneIn(6) ? Below(240) : Below(40));
        CheckLog();
        // Only a press can lead to a rest. Otherwise the other deeds would shorten the average
        // distance between rests.
        if (_presses > before && OneIn(kPressesBetweenRests)) Rest();
    }
    // Ends each run with all checks, even one too short for a rest by chance.
    Rest();
} catch (const std::exception& fault) {
    std::string story = std::string(fault.what()) + "\n  " + boost::json::serialize(DriverSteps::State());
    for (const std::string& deed : _lastDeeds) story += "\n  " + deed;
    // Throws a new error, as the old one can't take the longer message.
    throw std::runtime_error(story);
}

// ---- Actions ----

void RestlessPlayer::DoAnything() {
    // Out of 100 deeds, about 2 are pauses, 3 spoil an answer, 6 wish for an outcome, 4 drag, 5
    // press the back key and 80 touch a control.
    const int deed = Below(100);
    if (deed < 2) return TurnAway();
    if (deed < 5) return SpoilAnAnswer();
    if (deed < 11) return WishForAnOutcome();
    ++_presses;
    if (deed < 15) return Drag();
    if (deed >= 20) return Touch();
    Note("key back");
    Engine::TheInput().FeedKey(Engine::Key::Back);
}

void RestlessPlayer::Touch() {
    // One time in four the same control is touched again, if it is still active, which tests
    // repeated presses.
    const bool isTheSame = _lastTouched && _lastTouched->IsActiveInHierarchy() && OneIn(4);
    if (!isTheSame) _lastTouched = ChooseControl();
    // With nothing to touch, some time passes, since a control may appear.
    if (!_lastTouched) return Frames(20);
    // Both this and the place are read before the touch, because the tap may remove the control.
    const bool holds = OneIn(15), types = _lastTouched->Get<Engine::InputField>();
    Note((holds ? "hold " : "tap ") + _lastTouched->Path());
    const Engine::Vector place = Driver::MiddleOf(*_lastTouched);
    Engine::TheInput().FeedTouch(Driver::kFinger, Engine::TouchPhase::Began, place);
    // Holding for 70 frames gives controls time to react to a long press.
    Frames(holds ? 70 : 1);
    Engine::TheInput().FeedTouch(Driver::kFinger, Engine::TouchPhase::Ended, place);
    Frames(1);
    // The second text has markup, quotes, braces, a percent sign and a letter outside ASCII, to
    // try out whatever displays or stores it.
    if (types) Engine::TheInput().FeedText(OneIn(2) ? "Skipper" : "<b>\"Ö{0}' %");
}

// Chooses a control, usually one that reacts to input. Buttons that leave a screen are chosen less often, so
// that it sees more of each screen.
Engine::SceneObject* RestlessPlayer::ChooseControl() {
    std::vector<Engine::SceneObject*> controls;
    Engine::TheWorld().Root().ForEach([&](Engine::SceneObject& object) {
        if (object.IsActiveInHierarchy() && Engine::IsControl(object)) controls.push_back(&object);
    });
    // Both are drawn once per choice. `takesAny` also admits controls that can't be pressed at the
    // moment, and `stays` puts off the back button.
    const bool takesAny = OneIn(8), stays = !OneIn(4);
    Engine::SceneObject* wayOut = nullptr;
    // Each pass removes the control it has drawn, so the loop ends even if none fits.
    while (!controls.empty()) {
        const auto chosen = controls.begin() + Below(controls.size());
        Engine::SceneObject* control = *chosen;
        controls.erase(chosen);
        if (!takesAny && !Driver::CanBePressed(*control)) continue;
        if (!stays || control->Name() != "BackButton") return control;
        // The back button is kept as a last resort, for screens where nothing else can be pressed.
        wayOut = control;
    }
    return wayOut;
}

void RestlessPlayer::Drag() {
    const Engine::SceneObject* control = ChooseControl();
    if (!control) return;
    Note("drag " + control->Path());
    const Engine::Vector from = Driver::MiddleOf(*control);
    // The finger moves by -1000 to 599 across and by -300 to 299 in the other direction, so drags
    // to the left are more frequent and longer.
    const Engine::Vector to = from + Engine::Vector{float(Below(1600) - 1000), float(Below(600) - 300)};
    Engine::TheInput().FeedTouch(Driver::kFinger, Engine::TouchPhase::Began, from);
    // All these events are fed before the next frame, so the whole drag reaches the game at once.
    for (const float part : {0.2f, 0.6f, 1.f})
        Engine::TheInput().FeedTouch(Driver::kFinger, Engine::TouchPhase::Moved, Lerp(from, to, part));
    Engine::TheInput().FeedTouch(Driver::kFinger, Engine::TouchPhase::Ended, to);
    Frames(5);
}

void RestlessPlayer::TurnAway() {
    // Values that appear twice are twice as likely. The longest pauses last over an hour, more
    // than a day and about eight days.
    constexpr int kSeconds[] = {2, 2, 45, 45, 600, 4000, 100'000, 700'000};
    const int seconds = kSeconds[Below(std::size(kSeconds))];
    Note("pause " + std::to_string(seconds));
    Engine::TheApplication().Pause(seconds);
}

void RestlessPlayer::SpoilAnAnswer() {
    constexpr const char* kKinds[] = {"refuse", "late", "silent", "broken"};  // in the order of `Fault`
    const Services::Fault fault{Services::Fault::Kind(Below(std::size(kKinds))), double(1 + Below(40))};
    // If services have been added, one of them gets the fault one time in three, otherwise the
    // backend does.
    if (const auto& services = DriverSteps::AddedServices(); !services.empty() && OneIn(3)) {
        const auto& [name, spoil] = *std::next(services.begin(), Below(services.size()));
        Note(fmt::format("service {} {} {}", name, kKinds[fault.kind], fault.seconds));
        return spoil(fault);
    }
    Note(fmt::format("the next answer: {} {}", kKinds[fault.kind], fault.seconds));
    LocalServices::Instance().Backend().SetFault(Services::LocalBackend::kAnyRequest, fault);
}

// Requests a certain result for the next spin, because rare results would hardly ever occur by chance.
void RestlessPlayer::WishForAnOutcome() {
    const auto file = Engine::ReadFile(Engine::TheApplication().ContentFolder() / "backend/machines" /
                                       SlotsEngineMachineName() / "models/outcomes.json");
    // Without such a file, for example when no machine is open, there is nothing to wish for.
    if (!file) return;
    // `auto` makes a copy, which is needed because the parsed document is gone after this line.
    const auto outcomes = boost::json::parse(*file).at("outcomes").as_array();
    const std::string name(outcomes[std::size_t(Below(outcomes.size()))].at("name").as_string());
    Note("outcome " + name);
    LocalServices::Instance().Backend().SetOutcome(name);
}

// ---- Checks ----

void RestlessPlayer::Rest() {
    Note("wait idle");
    // Faults that are still waiting would spoil answers during the rest and could keep the game
    // from becoming idle.
    LocalServices::Instance().Backend().ForgetFaults();
    WaitUntilIdle();
    Frames(1);
    CheckLog();
    CheckLoops();
    CheckMusic();
    const auto state = DriverSteps::State();
    // The comparison has to wait for idleness, because during a spin the two amounts may differ
    // for a while.
    if (state.at("coins") != state.at("account")) throw std::runtime_error("the wallet is not the account");
}

void RestlessPlayer::WaitUntilIdle() {
    constexpr int kMostDecisions = 100;
    // Each failed wait leads to another attempt, with automatic spinning ended anew, as a touch
    // may have started it.
    for (int decisions = 0;; ++decisions) try {
            EndAutoSpin();
            return Driver::WaitUntilIdle();
        } catch (const DriverSteps::DecisionNeeded&) {
            if (decisions >= kMostDecisions) throw;
            // Forgetting the last control makes `Touch` choose a new one, instead of perhaps
            // repeating one that didn't settle the decision.
            _lastTouched = nullptr;
            Touch();
        } catch (const std::runtime_error&) {
            // A wait may fail just because the player has quit the game. Then it is reopened, and
            // any other error goes on to `Play`.
            if (!Engine::TheApplication().IsQuitting()) throw;
            ComeBackIfItHasEnded();
        }
}

// Ends automatic spinning, which would never come to rest. A dialog may cover the button, and `PatientPlayer`
// does not know about automatic spinning.
void RestlessPlayer::EndAutoSpin() {
    constexpr int kAttempts = 200;
    for (int attempt = 0; GameViewUIController::Instance() && TheGameState().IsAutoSpinMode; ++attempt) {
        // With 30 frames after each attempt, this is reached after 6000 frames.
        if (attempt == kAttempts) throw std::runtime_error("auto-spin cannot be ended");
        if (Driver::CanBePressed(Driver::WaitForObject("SpinButton")))
            Driver::TapAtOnce("SpinButton");
        else
            Driver::WhatGoesOn();
        Frames(30);
    }
}

void RestlessPlayer::CheckLog() const {
    // The exchange empties the list, so each problem is looked at once. Only those with "a missing
    // " end the run, the others are dropped.
    for (const std::string& problem : std::exchange(Engine::LoggedProblems(), {}))
        if (problem.find("a missing ") != problem.npos) throw std::runtime_error(problem);
}

void RestlessPlayer::CheckLoops() const {
    // The entry keeps the scene in which the loop was first heard. An empty reference means that
    // this scene no longer exists.
    for (const auto& [sound, scene] : _scenesOfLoops)
        if (!scene)
            throw std::runtime_error("the sound " + sound + " still loops, though its scene has gone");
}

void RestlessPlayer::CheckMusic() {
    constexpr int kLongestFade = 600;  // in frames
    // Music may still be fading out after a change of scene, so it gets 600 frames. The member
    // `Frames` updates the list in between, which removes music that has stopped.
    for (int frames = 0;; frames += 10, Frames(10)) {
        const auto stray = std::ranges::find_if(
            _scenesOfMusic, [](const auto& known) { return known.second != PlaceOfMusic(); });
        if (stray == _scenesOfMusic.end()) return;
        if (frames >= kLongestFade)
            throw std::runtime_error("the music " + stray->first + " of " + stray->second + " still plays");
    }
}

// ---- Time ----

void RestlessPlayer::Frames(int count) {
    while (count-- > 0) {
        Driver::Frames(1);
        ComeBackIfItHasEnded();
        const std::vector<std::string> loops = AudioManager::Instance()->PlayingLoops();
        // Stopped loops are removed first, so that a sound that starts again later is assigned to
        // its new scene.
        std::erase_if(_scenesOfLoops,
                      [&](const auto& known) { return !std::ranges::count(loops, known.first); });
        for (const std::string& sound : loops)
            _scenesOfLoops.try_emplace(sound, &Engine::TheScenes().Active());
    }
    // Music is noted once at the end, even for a count of 0.
    ListenToMusic();
}

// Scenes are compared by their names, because a scene that is loaded again may keep its music.
void RestlessPlayer::ListenToMusic() {
    const AudioManager& audio = *AudioManager::Instance();
    std::erase_if(_scenesOfMusic, [&](const auto& known) { return !audio.IsMusicPlaying(known.first); });
    for (const auto& event : audio.AllLoadedAudioEvents())
        if (event->loops && audio.IsMusicPlaying(event->id))
            _scenesOfMusic.try_emplace(
                event->id, event->id == "Music_Lobby_event" ? std::string(kLobby) : PlaceOfMusic());
}

void RestlessPlayer::Note(const std::string& deed) {
    _lastDeeds.push_back(fmt::format("{:8.2f} {}", Engine::Time().real, deed));
    Engine::Log(Engine::LogLevel::Info, "RestlessPlayer", _lastDeeds.back());
    // The oldest deed goes once there are more than 25, so a failure lists the latest ones in
    // order.
    if (_lastDeeds.size() > kDeedsToTell) _lastDeeds.pop_front();
}

}  // namespace Slots
