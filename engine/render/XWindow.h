#pragma once

struct SDL_Window;

namespace Engine {

// What SDL doesn't ask of the window manager of an X display.
namespace XWindow {

// Brings the window to the front, also from the task bar or another workspace, because the user has just asked
// for it elsewhere. SDL asks as a program that wants the focus by itself, and most desktops only let its name
// blink then. False if the window is not one of X.
bool BringToFront(SDL_Window* window);

}  // namespace XWindow
}  // namespace Engine
