#pragma once

#include <functional>

namespace Engine {
class SceneObject;
}

namespace Slots {

// The day's challenges, as a page of the leagues' dialog.
class IDailyChallengesPage {
public:
    virtual Engine::SceneObject& Host() const = 0;
    virtual void Show(std::function<void()> onPromptClosedAction, bool sound) = 0;
    virtual void RestoreLocation() = 0;  // called when the dialog closes or shows another page

protected:
    ~IDailyChallengesPage() = default;
};

}  // namespace Slots
