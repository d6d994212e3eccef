#pragma once

#include <string>

#include "engine/object/Event.h"
#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// Tells what happens at the support desk: when a session begins and ends, and how many answers wait unread.
class HelpshiftDelegates : public VexelSingleton<HelpshiftDelegates> {
public:
    Engine::Event<> HelpshiftSessionBeganEvent, HelpshiftSessionEndedEvent;
    Engine::Event<int> HelpshiftUnreadMessageCountEvent;

    void HideIndicatorWithSession();  // the loading indicator, once the next session begins

    // Called by the desk.
    void helpshiftSessionBegan(const std::string& text);
    void helpshiftSessionEnded(const std::string& text);
    void didReceiveUnreadMessagesCount(const std::string& text);  // "3"

private:
    bool _hidesIndicator = false;
};

}  // namespace Slots
