#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

// A part of the toast that appears when the bet changes. It tells the player how the new bet affects the
// jackpots.
class JackpotToast : public Engine::Component {
public:
    bool UpdateData(int newBetIndex);  // returns true if there is something to show

    void OnCreated() override { _toastContainer->SetActive(false); }

private:
    Engine::Ref<Engine::SceneObject> _toastContainer;
    Engine::Ref<Engine::Label> _jackpotToastText;
    AUTHORED(JackpotToast, _toastContainer, _jackpotToastText)

    int _currentJackpotTier = -1;  // 0 for Minor, 1 for Major, 2 for Grand
    int _currentBetIndex = 0;
};

}  // namespace Slots
