/*
 * Plays the game from a script or a test by feeding touches, keys and text to the input and
 * running the application's frames itself. Play reads lines, Do finds the step with the longest
 * matching words, and the step calls one of the public functions. These wait by testing a
 * condition between frames, with limits measured on Time().real. Steps, busy checks and finders of
 * the game are kept in one shared Registered, along with the time of the last progress. Failures
 * are exceptions, to which Play adds the file, the line and the step.
 */
#include "engine/app/Driver.h"

#include <fstream>
#include <iostream>
#include <map>
#include <set>

#include "engine/app/Application.h"
#include "engine/audio/SoundOutput.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/object/Clock.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/Selectable.h"

namespace Engine::Driver {
namespace {

// Four frames at 60 per second.
constexpr double kPress = 4.0 / 60;  // how long a quick press lasts, in seconds
constexpr int kDragFrames = 12;
// Must be idle for so long, because an end often starts something else a frame later.
constexpr int kStillFrames = 5;
// Counted from the last NoteProgress, not from the beginning of the wait.
constexpr double kIdlePatience = 600;  // in seconds; a bonus may play for minutes

using Step = std::function<void(const std::string& rest)>;

// What the game has added to the driver, and the state that `wait idle` shares with the busy
// checks: lastProgress is a value of Time().real, and isAloud stays as the latest `wait idle` line
// has set it.
struct Registered {
    std::map<std::string, Step, std::less<>> steps;
    std::vector<std::function<std::string()>> busyChecks;
    std::vector<std::function<SceneObject*(const std::string&)>> finders;
    double lastProgress = 0;
    bool isAloud = false;
};
Registered& TheRegistered() {
    // Created at the first use, so steps and checks can be added even while other static objects
    // are being initialized.
    static Registered registered;
    return registered;
}

// ---- What a name means ----

// The active objects of a name, the last ones first. So a dialog's button comes before the one that the
// dialog hides.
std::vector<SceneObject*> ActiveOnes(const std::string& name) {
    std::vector<SceneObject*> found;
    // Finders run before the tree is searched, but what they find ends up last, because the tree's
    // objects are inserted at the front. With A and B in the tree, in that order, and F from a
    // finder, the result is B, A, F.
    for (const auto& finder : TheRegistered().finders)
        if (SceneObject* object = finder(name)) found.push_back(object);
    TheWorld().Root().ForEach([&](SceneObject& object) {
        if (object.IsActiveInHierarchy() && Content::IsCalled(object, name))
            found.insert(found.begin(), &object);
    });
    return found;
}

// ---- Where a finger goes ----

Renderer& Screen() {
    if (Renderer* renderer = Renderer::Current()) return *renderer;
    throw std::runtime_error("there is no screen");
}

// Says why a finger cannot press the object now; empty if it can.
std::string Obstacle(const SceneObject& object) {
    // Judged by the middle alone, since that is where Press and Tap put the finger. An object
    // whose edge is free but whose middle is covered counts as covered.
    SceneObject* touched = TouchedAt(MiddleOf(object));
    if (!touched) return "lies where nothing can be touched";
    if (IsCarried(*touched)) return "glides along with its list";
    const SceneObject* control = ControlAt(touched);
    // Either may contain the other: the name of a label stands for the button around it, and the
    // name of a panel for a button at its middle.
    const bool isMeant = control && (control->IsBelow(object) || object.IsBelow(*control));
    const Selectable* selectable = control ? control->Get<Selectable>() : nullptr;
    // Tested before the success below, so that a disabled control is told apart from a covered
    // one.
    if (isMeant && selectable && !selectable->IsInteractable()) return "cannot be pressed now";
    if (isMeant) return "";
    return touched->IsBelow(object) ? "is no control" : "is covered by " + touched->Path();
}

// Asked by FreeToPress after Obstacle has found nothing in the way, so there is something to touch
// at the middle.
bool IsTooSoon(const SceneObject& object) {
    const Vector middle = MiddleOf(object);
    const SceneObject* control = ControlAt(TouchedAt(middle));
    return control && TheInput().Fingers().IsTooSoon(*control, middle);
}

std::string NameOf(const SceneObject& object) {
    // "Button(Clone)" becomes "Button"; without the suffix, find answers npos and the whole name
    // stays.
    return object.Name().substr(0, object.Name().find("(Clone)"));
}

// If several have one name, each is told with its parent's, like "Keys/Touch".
[[noreturn]] void ThrowNotThere(const std::string& name) {
    // Paths by their own names. One path is told by the name alone; "Touch" below both "Keys" and
    // "Menu" is told as "Keys/Touch, Menu/Touch". Since the paths are sets, controls with equal
    // names below equally named parents are told once.
    std::map<std::string, std::set<std::string>> others;
    TheWorld().Root().ForEach([&](SceneObject& object) {
        if (!object.IsActiveInHierarchy() || !IsControl(object) || !Obstacle(object).empty()) return;
        const std::string own = NameOf(object);
        others[own].insert(object.Parent() ? NameOf(*object.Parent()) + "/" + own : own);
    });
    std::string text = "\"" + name + "\" is not there. Now can be pressed:";
    for (const auto& [own, paths] : others)
        for (const std::string& other : paths.size() > 1 ? paths : std::set{own})
            text += (text.back() == ':' ? " " : ", ") + other;
    throw std::runtime_error(text);
}

// ---- The words of a script ----

double Number(const std::string& text) try { return std::stod(text); } catch (const std::logic_error&) {
    // Both failures of stod are logic errors: text that does not begin with a number, and a number
    // out of range.
    throw std::runtime_error("a number is needed, not \"" + text + "\"");
}

void HoldAsWritten(const std::string& rest) {  // NAME SECONDS
    // Split at the last blank, because names may have blanks: "Spin Button 1.5" holds "Spin
    // Button" for 1.5 seconds.
    const std::size_t seconds = rest.rfind(' ');
    if (seconds == rest.npos) throw std::runtime_error("a name and a time are needed: hold SpinButton 1");
    Hold(rest.substr(0, seconds), Number(rest.substr(seconds + 1)));
}

void WaitAsWritten(const std::string& rest) {  // empty, or "aloud"
    TheRegistered().isAloud = rest == "aloud";
    WaitUntilIdle();
}

void DragAsWritten(const std::string& rest) {  // NAME X Y
    // The last two blanks separate the numbers, so the name may have blanks of its own. In "List 0
    // 300", y is 6 and x is 4. A y of 0 is ruled out first, because y - 1 would wrap around and
    // search the whole text.
    const std::size_t y = rest.rfind(' '), x = y == rest.npos || y == 0 ? rest.npos : rest.rfind(' ', y - 1);
    if (x == rest.npos) throw std::runtime_error("a name and a way are needed: drag List 0 300");
    Drag(rest.substr(0, x),
         {float(Number(rest.substr(x + 1, y - x - 1))), float(Number(rest.substr(y + 1)))});
}

// Each function gets the rest of the line behind these words, already trimmed.
const std::map<std::string, Step, std::less<>> ownSteps{
    {"wait scene", WaitForScene},
    {"wait object", [](auto& name) { WaitForObject(name); }},
    {"wait idle", WaitAsWritten},
    {"press", Press},
    {"tap", TapAtOnce},
    {"again", [](auto&) { TapAgain(); }},
    {"hold", HoldAsWritten},
    {"drag", DragAsWritten},
    {"type", Type},
    {"key", PressKey},
    {"frames", [](auto& count) { Frames(int(Number(count))); }},
    {"seconds", [](auto& seconds) { Seconds(Number(seconds)); }},
    {"pause", [](auto& seconds) { TheApplication().Pause(Number(seconds)); }},
    {"print", [](auto& name) { std::cout << TextOf(name) << std::endl; }},
    {"picture", [](auto& file) { SavePicture(file); }},
    {"record", [](auto& file) { TheSoundOutput().Record(file); }},
};

// The step with the most words is taken: "wait idle" before "wait".
void FindStep(const std::map<std::string, Step, std::less<>>& steps, std::string_view line,
              const std::pair<const std::string, Step>*& best) {
    for (const auto& step : steps) {
        const std::string& words = step.first;
        // The words must end at a blank or at the line's end, so "press" does not match
        // "pressure".
        if (!line.starts_with(words) || (line.size() > words.size() && line[words.size()] != ' ')) continue;
        // Words of equal length do not replace the earlier find. Since Do searches ownSteps first,
        // an added step cannot take the place of an own one with the same words, but a longer one
        // such as "press all" goes before "press".
        if (!best || words.size() > best->first.size()) best = &step;
    }
}

std::string_view Trimmed(std::string_view text) {
    // The "\r" lets scripts with Windows line ends work. Text of blanks alone is answered as
    // empty, because substr would throw at npos.
    const std::size_t first = text.find_first_not_of(" \t\r");
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(" \t\r") - first + 1);
}

}  // namespace

// ---- Scripts ----

void Play(const std::filesystem::path& script) {
    std::ifstream file(script);
    if (!file) throw std::runtime_error("cannot read the script " + script.string());
    int number = 0;
    for (std::string line; std::getline(file, line);) {
        // Blank lines and remarks count too, so the number in an error is the one an editor shows.
        ++number;
        try {
            Do(line);
        } catch (const std::exception& failure) {
            // The first failure ends the script; the steps after it are not run.
            throw std::runtime_error(script.string() + ":" + std::to_string(number) + ": " +
                                     std::string(Trimmed(line)) + ": " + failure.what());
        }
    }
}

void Do(std::string_view line) {
    line = Trimmed(line);
    if (line.empty() || line[0] == '#') return;
    const std::pair<const std::string, Step>* step = nullptr;
    FindStep(ownSteps, line, step);
    FindStep(TheRegistered().steps, line, step);
    if (!step) throw std::runtime_error("there is no such step");
    step->second(std::string(Trimmed(line.substr(step->first.size()))));
}

void AddStep(std::string words, Step step) {
    // Adding the same words again replaces the earlier step.
    TheRegistered().steps.insert_or_assign(std::move(words), std::move(step));
}
void AddBusyCheck(std::function<std::string()> check) {
    TheRegistered().busyChecks.push_back(std::move(check));
}
void AddFinder(std::function<SceneObject*(const std::string& name)> finder) {
    TheRegistered().finders.push_back(std::move(finder));
}

// ---- Time ----

void Frames(int count) {
    while (count-- > 0) {
        // Asked before each frame, so a wait ends with an error once the game quits, instead of
        // running it further.
        if (TheApplication().IsQuitting()) throw std::runtime_error("the game has ended");
        TheApplication().Frame();
    }
}

void Seconds(double seconds) {
    // The microsecond absorbs rounding: if four frames of 1/60 add up to slightly less than 4/60,
    // no fifth one runs. With 0 seconds no frame runs.
    for (const double end = Time().real + seconds - 1e-6; Time().real < end;) Frames(1);
}

static bool ComesTrue(const std::function<bool()>& condition, double seconds = kPatience) {
    const double end = Time().real + seconds;
    // The condition is tested before the first frame and again after the last one. So what is
    // already true costs no frame, and a limit of 0 still allows one test.
    while (!condition()) {
        if (Time().real >= end) return false;
        Frames(1);
    }
    return true;
}

void WaitUntil(const std::function<bool()>& condition, const std::string& what, double seconds) {
    // `what` completes the sentence, as in "the reels stand still".
    if (!ComesTrue(condition, seconds)) throw std::runtime_error("waited in vain until " + what);
}

void WaitForScene(const std::string& name) {
    if (ComesTrue([&] { return TheScenes().IsLoaded(name); })) return;
    std::string loaded;
    for (const std::string& scene : TheScenes().Names()) loaded += " \"" + scene + "\"";
    throw std::runtime_error("the scene has not come; loaded are" + (loaded.empty() ? " none" : loaded));
}

SceneObject& WaitForObject(const std::string& name) {
    std::vector<SceneObject*> found;
    // The condition keeps its last search in `found`. No frame runs between that search and the
    // return, so the object is still the one just found.
    if (!ComesTrue([&] { return !(found = ActiveOnes(name)).empty(); })) ThrowNotThere(name);
    return *found.front();
}

std::string WhatGoesOn() {
    // While a scene changes, the busy checks are not called. After that, the first one with an
    // answer ends the round, so those added later wait for their turn; this matters for checks
    // that press something.
    if (TheScenes().IsChanging()) return "a scene is being loaded";
    for (const auto& check : TheRegistered().busyChecks)
        if (std::string busy = check(); !busy.empty()) return busy;
    return "";
}

void WaitUntilIdle() {
    std::string busy;
    int stillFrames = 0;
    const auto isIdle = [&] {
        busy = WhatGoesOn();
        // One busy frame starts the count again. Idle means six quiet checks in a row, with five
        // frames between them.
        stillFrames = busy.empty() ? stillFrames + 1 : 0;
        return stillFrames > kStillFrames;
    };
    // The limit begins with this call, and busy checks can move it on through NoteProgress while
    // the loop runs.
    for (NoteProgress(); !isIdle(); Frames(1))
        if (Time().real >= TheRegistered().lastProgress + kIdlePatience)
            throw std::runtime_error("the game is still busy: " + busy);
}

void NoteProgress() { TheRegistered().lastProgress = Time().real; }
void NotePress(const std::string& name) {
    if (TheRegistered().isAloud) std::cout << name << std::endl;
}

// ---- Fingers and keys ----

Vector MiddleOf(const SceneObject& object) {
    const Painter painter = Screen().Of(object);
    return painter.ToPixel((painter.Min() + painter.Max()) * 0.5f);
}

// Leaves out IsTooSoon, so Press may still wait a little for an object that this calls free.
bool CanBePressed(const SceneObject& object) { return Obstacle(object).empty(); }

// Waits until a finger can press an object of that name, and answers it.
static SceneObject& FreeToPress(const std::string& name) {
    SceneObject* found = nullptr;
    std::string obstacle;
    const auto isFree = [&] {
        // Takes the first object of the name that is free. If none is, found and obstacle are left
        // from the last one looked at, for the error below.
        for (SceneObject* object : ActiveOnes(name)) {
            found = object;
            obstacle = Obstacle(*object);
            if (obstacle.empty() && IsTooSoon(*object))
                obstacle = "has only just come to where the finger was";
            if (obstacle.empty()) return true;
        }
        return false;
    };
    if (ComesTrue(isFree)) return *found;
    // Each object found leaves an obstacle or ends the wait, so an empty text here means that none
    // of this name ever appeared. If one was there and vanished, its last obstacle is told.
    if (obstacle.empty()) ThrowNotThere(name);
    throw std::runtime_error("\"" + name + "\" " + obstacle);
}

void Hold(const std::string& name, double seconds) {
    // The place is fixed before the press, so the finger stays put even if the object moves under
    // it. The frame at the end lets the game handle the release before the next step.
    const Vector place = MiddleOf(FreeToPress(name));
    TheInput().FeedTouch(kFinger, TouchPhase::Began, place);
    Seconds(seconds);
    TheInput().FeedTouch(kFinger, TouchPhase::Ended, place);
    Frames(1);
}
void Press(const std::string& name) { Hold(name, kPress); }

static Vector tapped;  // the last place

// Feeds press and release without a frame between them; the callers, or the loop around them, must
// run the frames.
static void TapThere() {
    TheInput().FeedTouch(kFinger, TouchPhase::Began, tapped);
    TheInput().FeedTouch(kFinger, TouchPhase::Ended, tapped);
}

// Runs no frames itself, because busy checks call it from within the loop of WaitUntilIdle, which
// goes on to the next frame anyway.
void Tap(const SceneObject& object) {
    tapped = MiddleOf(object);
    TapThere();
}

void TapAgain() {
    TapThere();
    Frames(2);
}

void TapAtOnce(const std::string& name) {
    const std::vector<SceneObject*> found = ActiveOnes(name);
    if (found.empty()) ThrowNotThere(name);
    // Prefers an object that can be pressed. If there is none, the first one's place is tapped all
    // the same, and the touch goes to whatever lies there.
    const auto free = std::ranges::find_if(found, [](auto* object) { return Obstacle(*object).empty(); });
    Tap(free == found.end() ? *found.front() : **free);
    Frames(2);  // one for the press and one for the release
}

void Drag(const std::string& name, Vector way) {
    const Vector from = MiddleOf(WaitForObject(name));
    // A positive y in the script lowers the y in pixels. With 2 pixels per unit, the way 10 300
    // becomes 20 and -600 pixels.
    const Vector to = from + Vector{way.x, -way.y} * Screen().PixelsPerUnit();
    TheInput().FeedTouch(kFinger, TouchPhase::Began, from);
    for (int frame = 1; frame <= kDragFrames; ++frame) {
        Frames(1);
        // Each move gets a frame of its own, so the game sees a gliding finger instead of a jump.
        // The cast prevents an integer division, which would give 0 until the last frame; there 12
        // / 12 lands exactly on `to`.
        TheInput().FeedTouch(kFinger, TouchPhase::Moved, Lerp(from, to, float(frame) / kDragFrames));
    }
    // Lets the game handle the last move before the finger lifts.
    Frames(1);
    TheInput().FeedTouch(kFinger, TouchPhase::Ended, to);
    Frames(1);
}

void PressKey(const std::string& name) {
    static const std::map<std::string, Key> keys{
        {"back", Key::Back},   {"enter", Key::Enter},         {"tab", Key::Tab},
        {"space", Key::Space}, {"backspace", Key::Backspace}, {"left", Key::Left},
        {"right", Key::Right}, {"down", Key::Down},           {"up", Key::Up},
    };
    const auto known = keys.find(name);
    // An unknown name must be a single character, which becomes the key itself, as in "a". An
    // empty name is refused here too, so name[0] below exists.
    if (known == keys.end() && name.size() != 1) throw std::runtime_error("there is no such key");
    const Key key = known == keys.end() ? Key(name[0]) : known->second;
    TheInput().FeedKey(key);
    Frames(2);
}

void Type(const std::string& text) {
    TheInput().FeedText(text);
    Frames(1);
}

// ---- What there is to see ----

std::string TextOf(const std::string& name) {
    // Waits for the object first, so `print` may run frames.
    if (const Label* label = WaitForObject(name).GetInChildren<Label>()) return label->Text();
    throw std::runtime_error("\"" + name + "\" has no text");
}

void SavePicture(const std::filesystem::path& file) {
    // A bare file name has no parent, and create_directories would fail on an empty path.
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
    // Draws the world as it is now, without running a frame, so a picture does not move the game
    // on.
    Screen().Draw(TheWorld().Root(), false);
    Screen().Save(file.string());
}

}  // namespace Engine::Driver
