/*
 * Asks the window manager to activate a window by a client message, with functions from an X
 * library that is loaded at run time.
 */
#include "engine/render/XWindow.h"

#include <SDL_syswm.h>

#include "engine/object/LoadedLibrary.h"

namespace Engine {
namespace {

struct XLibrary : LoadedLibrary {
    XLibrary() : LoadedLibrary("libX11.so.6") {}

    decltype(&XInternAtom) atomOf = Find("XInternAtom");
    decltype(&XSendEvent) send = Find("XSendEvent");
    decltype(&XFlush) flush = Find("XFlush");
};

}  // namespace

bool XWindow::BringToFront(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version)
    if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11) return false;

    constexpr long kWishOfTheUser = 2;
    // Loaded at the first call for an X window, so other display systems get by without it.
    static const XLibrary x;
    const auto& [display, id] = info.info.x11;
    XEvent event{};
    event.xclient.type = ClientMessage;
    event.xclient.window = id;
    event.xclient.message_type = x.atomOf(display, "_NET_ACTIVE_WINDOW", false);
    event.xclient.format = 32;
    event.xclient.data.l[0] = kWishOfTheUser;
    // Goes to the root window, where the window manager listens with these masks.
    x.send(display, DefaultRootWindow(display), false, SubstructureRedirectMask | SubstructureNotifyMask,
           &event);
    // Without it the message could wait in Xlib's buffer.
    x.flush(display);
    return true;
}

}  // namespace Engine
