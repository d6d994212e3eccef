/*
 * Gathers touches, wheel steps and strokes as they arrive and turns them into the state of one
 * frame. Feed translates SDL events into the same calls that scripts use, and these only append to
 * waiting lists. Step then takes over the strokes, moves the touches on and passes them to
 * Pointers, with the wheel last. CancelTouches also works through the waiting list and so shows at
 * the next Step, while Reset empties everything at once.
 */
#include "engine/input/Input.h"

#include <SDL.h>

#include <algorithm>

#include "engine/input/Pointers.h"
#include "engine/object/Clock.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scenes.h"

namespace Engine {

Input& TheInput() {
    static Input input;
    return input;
}

Input::Input() : _pointers(std::make_unique<Pointers>()) {}
Input::~Input() = default;

// Repeats are left out, so a key that is held down counts once.
bool Input::WentDown(Key key) const {
    return std::ranges::any_of(_strokes, [&](const Stroke& s) { return s.key == key && !s.isRepeated; });
}

// With a press taken at 10.0, a window open since 9.0 takes the next one from 10.5 on, a window
// opened later from 10.8 on. The default of infinity always gets the longer wait. A refused press
// leaves the time alone, so impatient pressing does not prolong the wait.
bool Input::TakeBackKey(double openSince) {
    const double haste = openSince < _backKeyTaken ? kHasteAtWindow : kHaste;
    if (!WentDown(Key::Back) || Time().real < _backKeyTaken + haste) return false;
    _backKeyTaken = Time().real;
    return true;
}

// ---- From the window ----

namespace {

// The renderer's pixels are finer than the window's where the display has a high density.
Vector ToPixels(Vector position, Vector outOf) {
    // Scales by the ratio of the two sizes: x = 100 in a window 800 wide becomes 200 if the
    // renderer is 1600 wide. An unknown size leaves the position as it is and avoids a division by
    // zero.
    const Renderer* renderer = Renderer::Current();
    if (!renderer || outOf.x <= 0 || outOf.y <= 0) return position;
    return {position.x * float(renderer->Size().x) / outOf.x,
            position.y * float(renderer->Size().y) / outOf.y};
}

Vector SizeOf(std::uint32_t window) {
    int width = 0, height = 0;
    if (SDL_Window* found = SDL_GetWindowFromID(window)) SDL_GetWindowSize(found, &width, &height);
    return {float(width), float(height)};
}

}  // namespace

// SDL reports a finger as a mouse too, and a mouse as a finger: each is taken once.
void Input::Feed(const SDL_Event& event) {
    // The window number lies at the same place in SDL's button, motion and window events, so it
    // can be read through event.window for either mouse event.
    const auto mouse = [&](std::uint32_t device, TouchPhase phase, int x, int y) {
        if (device == SDL_TOUCH_MOUSEID) return;
        FeedTouch(kMouse, phase, ToPixels({float(x), float(y)}, SizeOf(event.window.windowID)));
    };
    const auto finger = [&](TouchPhase phase) {
        const SDL_TouchFingerEvent& touch = event.tfinger;
        // SDL gives finger positions as fractions of the window, from 0 to 1, hence the size of
        // {1, 1}.
        if (touch.touchId != SDL_MOUSE_TOUCHID)
            FeedTouch(touch.fingerId, phase, ToPixels({touch.x, touch.y}, {1, 1}));
    };
    const auto key = [&] {
        const SDL_Keysym& symbol = event.key.keysym;
        // The back key of a device and the Enter of the number pad get the names that the game
        // asks for. SDL's other key numbers pass through unchanged.
        const Key named = symbol.sym == SDLK_AC_BACK    ? Key::Back
                          : symbol.sym == SDLK_KP_ENTER ? Key::Enter
                                                        : Key(symbol.sym);
        FeedKey(named, symbol.mod & (KMOD_CTRL | KMOD_GUI), event.key.repeat != 0, symbol.mod & KMOD_SHIFT);
    };

    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: {
            const SDL_MouseButtonEvent& button = event.button;
            if (button.button != SDL_BUTTON_LEFT) return;
            return mouse(button.which, button.state == SDL_PRESSED ? TouchPhase::Began : TouchPhase::Ended,
                         button.x, button.y);
        }
        case SDL_MOUSEMOTION:
            // Without the left button held, a moving mouse is no touch.
            if (event.motion.state & SDL_BUTTON_LMASK)
                mouse(event.motion.which, TouchPhase::Moved, event.motion.x, event.motion.y);
            return;
        case SDL_MOUSEWHEEL: {
            const Vector at{float(event.wheel.mouseX), float(event.wheel.mouseY)};
            return FeedWheel(ToPixels(at, SizeOf(event.wheel.windowID)),
                             {event.wheel.preciseX, event.wheel.preciseY});
        }
        case SDL_FINGERDOWN: return finger(TouchPhase::Began);
        case SDL_FINGERMOTION: return finger(TouchPhase::Moved);
        case SDL_FINGERUP: return finger(TouchPhase::Ended);
        case SDL_KEYDOWN: return key();
        case SDL_TEXTINPUT: return FeedText(event.text.text);
        default: return;
    }
}

// ---- From a script or a test ----

void Input::FeedTouch(std::int64_t finger, TouchPhase phase, Vector position) {
    _fedTouches.push_back({finger, phase, position, {}});
}
void Input::FeedWheel(Vector position, Vector steps) { _fedWheel.push_back({position, steps}); }
void Input::FeedKey(Key key, bool isCommand, bool isRepeated, bool isShifted) {
    _fedStrokes.push_back({key, {}, isCommand, isRepeated, isShifted});
}
void Input::FeedText(std::string_view text) { _fedStrokes.push_back({Key::None, std::string(text)}); }

// ---- The new frame ----

void Input::Step() {
    // The waiting list is emptied by the swap, so a stroke fed during this frame belongs to the
    // next one.
    _strokes = std::exchange(_fedStrokes, {});
    if (TheScenes().IsLeaving()) _strokes.clear();
    TakeTouches();
    _pointers->Step(_touches);
    for (const Wheel& wheel : std::exchange(_fedWheel, {})) _pointers->Scroll(wheel.position, wheel.steps);
}

// A finger that came and went between two frames is still seen beginning, and ending in the next frame.
void Input::TakeTouches() {
    // Touches that ended were visible for one whole frame and go now. The comparison covers Ended
    // and Cancelled, and relies on these two being the last phases of the enum.
    std::erase_if(_touches, [](const Touch& touch) { return touch.phase >= TouchPhase::Ended; });
    for (Touch& touch : _touches) touch.phase = TouchPhase::Stationary, touch.delta = {};

    std::vector<Touch> later;
    for (const Touch& fed : std::exchange(_fedTouches, {})) {
        const auto isSame = [&](const Touch& touch) { return touch.finger == fed.finger; };
        const auto known = std::ranges::find_if(_touches, isSame);
        const bool isNew = fed.phase == TouchPhase::Began;
        // Once one phase of a finger waits, all its following ones must wait too, or they would
        // overtake it.
        if (std::ranges::any_of(later, isSame)) {
            later.push_back(fed);
        } else if (std::ranges::count(_ignored, fed.finger)) {
            if (fed.phase >= TouchPhase::Ended) std::erase(_ignored, fed.finger);
        } else if (known == _touches.end()) {
            // A move or an end without a beginning belongs to a finger that was cancelled or never
            // taken, and is dropped.
            if (!isNew) continue;
            if (!_multiTouch && !_touches.empty())
                _ignored.push_back(fed.finger);
            else
                _touches.push_back(fed);
        } else if (known->phase == TouchPhase::Began || known->phase >= TouchPhase::Ended) {
            later.push_back(fed);
        } else {  // the finger is down again before a frame has seen it end
            // A second beginning of a finger that is still down cancels the old touch in this
            // frame, and the new one begins in the next. Several moves in one frame add up in
            // delta.
            known->phase = isNew ? TouchPhase::Cancelled : fed.phase;
            if (isNew) later.push_back(fed);
            known->delta += fed.position - known->position;
            known->position = fed.position;
        }
    }
    _fedTouches.insert(_fedTouches.begin(), later.begin(), later.end());
}

// Phases that still wait are dropped first, so that no finger begins after the cancellation. Later
// events of these fingers find no touch and are ignored until they come down again.
void Input::CancelTouches() {
    _fedTouches.clear();
    _ignored.clear();
    for (const Touch& touch : _touches) FeedTouch(touch.finger, TouchPhase::Cancelled, touch.position);
}

void Input::Reset() {
    _touches.clear(), _fedTouches.clear(), _ignored.clear(), _fedWheel.clear();
    _strokes.clear(), _fedStrokes.clear();
    _multiTouch = true;
    // Far enough in the past that a press at time 0 is taken.
    _backKeyTaken = -10;
    _pointers->Reset();
}

// ---- Clipboard ----

std::string Clipboard() {
    // SDL hands over a copy that has to be freed with SDL_free.
    char* text = SDL_GetClipboardText();
    std::string copy(text ? text : "");
    SDL_free(text);
    return copy;
}
void SetClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

}  // namespace Engine
