#pragma once

#include <string>

#include "engine/object/Event.h"

namespace Slots {

// Keeps the crash reports told where the player is: in which scene, bonus and dialog, or at a film. Who leads
// him into a machine tells its name.
class CrashlyticsExtender : public Engine::Object {
public:
    static CrashlyticsExtender& Instance();

    static void AddKey(const std::string& argKey, const std::string& argVal);

    // What it listens to. The game may load anew as often as it likes: each has one listener.
    void InitializeSlotUtils();   // scenes, films, and warnings of low memory
    void InitializeGameUiView();  // bonuses and dialogs

private:
    template <class... Args, class Listener>
    void ListenOnce(Engine::Event<Args...>& event, Listener listener);
};

}  // namespace Slots
