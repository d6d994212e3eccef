#pragma once

#include <string>

namespace Engine {

// The notifications of the user's desktop, through which a program in the background can say something.
class DesktopNotices {
public:
    // True once the desktop has answered. The first call asks it, and waits for nothing.
    static bool AreThere();
    static void Show(std::string title, std::string text);  // plain texts; costs the caller no time
    static bool TakeClick();  // true if the user has clicked one since the last call; for each frame
};

}  // namespace Engine
