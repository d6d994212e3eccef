#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

// Within the toast of the bet: tells what a change of it means for the jackpots.
class JackpotToast : public Engine::Component {
public:
    bool UpdateData(int newBetIndex);  // whether it has something to say

    void OnCreated() override { _toastContainer->SetActive(false); }

private:
    Engine::Ref<Engine::SceneObject> _toastContainer;
    Engine::Ref<Engine::Label> _jackpotToastText;
    AUTHORED(JackpotToast, _toastContainer, _jackpotToastText)

    int _currentJackpotTier = -1;  // from Minor, 0, to Grand
    int _currentBetIndex = 0;
};

}  // namespace Slots
