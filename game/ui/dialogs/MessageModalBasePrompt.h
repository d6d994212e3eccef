#pragma once

#include <functional>
#include <string>

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Label;
}

namespace Slots {

// A message that the player has to confirm, with one or two texts. The callback gets back the index that the
// caller has passed.
class MessageModalBasePrompt : public Overlay {
public:
    void Show(std::string argHeader, int argMessageIndex, std::function<void(int)> argOkCallback,
              std::string argBody1, std::string argBody2);

    bool IsShowing() const override { return true; }
    void OnBackKey() override { OnOkPressed(); }

private:
    void OnOkPressed();

    Engine::Ref<Engine::Label> _headerText, _bodyText1, _bodyText2;
    std::function<void(int)> _okCallback;
    int _messageIndex = 0;

    AUTHORED(MessageModalBasePrompt, _headerText, _bodyText1, _bodyText2, OnOkPressed)
};

}  // namespace Slots
