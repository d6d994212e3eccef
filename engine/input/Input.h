#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Vector.h"

union SDL_Event;

namespace Engine {

class Pointers;

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

// A finger on the screen, or the mouse while its button is held. Positions are pixels from the top left
// corner of the screen, as the renderer counts them: y grows downwards.
struct Touch {
    std::int64_t finger = 0;  // keeps its number until it is lifted
    TouchPhase phase = TouchPhase::Began;
    Vector position;
    Vector delta;  // since the frame before
};
inline constexpr std::int64_t kMouse = -1;

// The keys that the game asks for by name. Other keys have the number that SDL gives them, letters that of
// the small letter: `Key('v')`.
enum class Key : std::int32_t {
    None = 0,
    Back = 27,  // of the device; on a desktop the escape key
    Enter = 13,
    Tab = 9,
    Space = 32,
    Backspace = 8,
    Delete = 127,
    Right = 0x4000004f,
    Left = 0x40000050,
    Down = 0x40000051,
    Up = 0x40000052,
    Home = 0x4000004a,
    End = 0x4000004d,
};

// People press twice where once would do: the second press comes within so many seconds. They are shorter at
// a window that was open before the first press.
inline constexpr double kHaste = 0.8, kHasteAtWindow = 0.5;

// A key going down, or a piece of text that was typed.
struct Stroke {
    Key key = Key::None;
    std::string text;        // instead of a key
    bool isCommand = false;  // with the control or command key held
    bool isRepeated = false;
    bool isShifted = false;  // with a shift key held
};

// What the player did since the frame before. The application and scripted runs feed it; `Step` then makes it
// the state of the new frame and tells the controls that were touched.
class Input {
public:
    Input();
    ~Input();

    const std::vector<Touch>& Touches() const { return _touches; }
    bool WentDown(Key key) const;
    // True once for a press of the back key, so that it closes one thing only. Whoever asks has to act on it,
    // so this is the last thing to ask. The second press of a hasty hand counts as part of the first. A
    // window tells since when it is there.
    bool TakeBackKey(double openSince = std::numeric_limits<double>::infinity());
    const std::vector<Stroke>& Strokes() const { return _strokes; }  // in the order of typing

    // If false, other fingers are ignored while the first one is down.
    void SetMultiTouch(bool allowed) { _multiTouch = allowed; }

    // ---- From the window ----
    void Feed(const SDL_Event& event);

    // ---- From a script or a test ----
    // A finger goes through one phase a frame. Phases that are fed faster wait for the next frames.
    void FeedTouch(std::int64_t finger, TouchPhase phase, Vector position);
    void FeedWheel(Vector position, Vector steps);  // upwards and to the right are positive
    void FeedKey(Key key, bool isCommand = false, bool isRepeated = false, bool isShifted = false);
    void FeedText(std::string_view text);

    const Pointers& Fingers() const { return *_pointers; }

    void Step();           // at the beginning of each frame
    void CancelTouches();  // the game loses the screen
    void Reset();          // nothing is held, nothing waits

private:
    struct Wheel {
        Vector position, steps;
    };
    void TakeTouches();

    std::vector<Touch> _touches, _fedTouches;
    std::vector<std::int64_t> _ignored;  // fingers beyond the first, until they are lifted
    std::vector<Wheel> _fedWheel;
    std::vector<Stroke> _strokes, _fedStrokes;
    double _backKeyTaken = -10;  // when
    bool _multiTouch = true;
    std::unique_ptr<Pointers> _pointers;
};
Input& TheInput();

std::string Clipboard();
void SetClipboard(const std::string& text);

}  // namespace Engine
