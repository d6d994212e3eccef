#pragma once

#include <string>

#include "engine/object/Event.h"

namespace Slots {

// Keeps the crash reports informed about where the player is: the scene, the bonus, the dialog, or a video.
// The name of a machine is added by the code that opens it.
class CrashlyticsExtender : public Engine::Object {
public:
    static CrashlyticsExtender& Instance();

    static void AddKey(const std::string& argKey, const std::string& argVal);

    // Start listening. Repeated calls are harmless: each event gets one listener only.
    void InitializeSlotUtils();   // scenes, videos, and warnings of low memory
    void InitializeGameUiView();  // bonuses and dialogs

private:
    template <class... Args, class Listener>
    void ListenOnce(Engine::Event<Args...>& event, Listener listener);
};

}  // namespace Slots
