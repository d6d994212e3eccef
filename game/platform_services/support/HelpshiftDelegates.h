#pragma once

#include <string>

#include "engine/object/Event.h"
#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// Reports events of the support desk: the beginning and end of a session, and the number of unread answers.
class HelpshiftDelegates : public VexelSingleton<HelpshiftDelegates> {
public:
    Engine::Event<> HelpshiftSessionBeganEvent, HelpshiftSessionEndedEvent;
    Engine::Event<int> HelpshiftUnreadMessageCountEvent;

    void HideIndicatorWithSession();  // hides the loading indicator when the next session begins

    // Called by the support desk.
    void helpshiftSessionBegan(const std::string& text);
    void helpshiftSessionEnded(const std::string& text);
    void didReceiveUnreadMessagesCount(const std::string& text);  // "3"

private:
    bool _hidesIndicator = false;
};

}  // namespace Slots
