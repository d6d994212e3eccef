/*
 * Turns the switches of a component and its object into calls of its hooks. `Refresh` compares
 * what should run with what does, and `Run` makes the change, telling the world before it calls
 * the hook. What these hooks throw ends in the log.
 */
#include "engine/scene/Component.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/World.h"

namespace Engine {

DESCRIBED(Component, Object);

Component::~Component() { StopRoutines(); }

template <class Hook, class... Args>
void Component::Call(const char* name, Hook hook, Args... args) {
    try {
        (this->*hook)(args...);
    } catch (...) {
        LogCurrentException(_host->Path() + ": " + (_class ? _class->name : NameOf(typeid(*this))) + "." +
                            name);
    }
}
// The template's body is only here, so other files can link to it for just these two kinds of
// hook.
template void Component::Call(const char*, void (Component::*)());
template void Component::Call(const char*, void (Component::*)(float), float);

void Component::SetEnabled(bool on) {
    _on = on;
    if (_host) Refresh();
}

// Calls the hooks that its switches ask for. A hook may change the switches again, so they are read anew each
// time.
void Component::Refresh() {
    const bool isActive = _host->IsActiveInHierarchy();
    if (!_created && isActive) {
        // Set before the call, so that a hook which switches its component doesn't bring on a
        // second `OnCreated`.
        _created = true;
        Call("OnCreated", &Component::OnCreated);
    }
    const bool run = _created && _on && _host->IsActiveInHierarchy();
    if (run != _running) Run(run);
    if (!_host->IsActiveInHierarchy()) StopRoutines();
}

void Component::Run(bool run) {
    // Also set first: if `OnEnabled` calls `SetEnabled(false)`, the inner `Refresh` sees a running
    // component and stops it again.
    _running = run;
    if (run) {
        TheWorld().Take(*this);
        if (Has(kDraw)) _host->WakeDrawing();
        Call("OnEnabled", &Component::OnEnabled);
    } else {
        TheWorld().Leave(*this);
        Call("OnDisabled", &Component::OnDisabled);
    }
}

RoutineHandle Component::StartRoutine(Routine routine) {
    RoutineHandle handle;
    if (!_host || !_host->IsActiveInHierarchy()) {
        LogWarning("A routine was started on \"" + (_host ? _host->Path() : "") +
                   "\", which is switched off");
        return handle;
    }
    handle._hosted = TheWorld()._routines.Start(*this, std::move(routine));
    return handle;
}

// `Routines::Stop` must take the routine off this list, or the loop wouldn't end.
void Component::StopRoutines() {
    while (!_routines.empty()) Routines::Stop(*_routines.back());
}

}  // namespace Engine
