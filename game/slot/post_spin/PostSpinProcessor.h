#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Component.h"

namespace Slots {

namespace PostSpinProcess {
class PostSpinTriggers;
}

// Runs the steps after each spin of the machine in its scene.
class PostSpinProcessor : public Engine::Component {
public:
    // `onFinish` is called once: when all steps are done, or when the player starts the next spin.
    void TriggerPostSpinProcess(std::function<void()> onFinish);

    // Throws if the steps could not be read. No spin can end without them.
    void CheckTriggers() const;
    void CheckContent() override;

private:
    std::shared_ptr<PostSpinProcess::PostSpinTriggers> _postSpinTriggers;

    AUTHORED(PostSpinProcessor, _postSpinTriggers)
};

}  // namespace Slots
