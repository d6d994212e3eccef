#pragma once

#include <functional>
#include <string>

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Label;
}

namespace Slots {

// A question with the answers yes and no. The callbacks get back the index that the caller has passed.
class DecisionControllerOverlay : public Overlay {
public:
    // If `argBodyText2` is empty, its label is hidden.
    void Initialize(std::string argHeader, std::string argBodyText1, int argDataIndex,
                    std::function<void(int)> argYesCallback, std::function<void(int)> argNoCallback,
                    std::string argBodyText2);

    bool IsShowing() const override { return true; }
    void OnBackKey() override { Dismiss(); }  // leaves the question open

private:
    void OnYesPressed();
    void OnNoPressed();

    Engine::Ref<Engine::Label> _headerText, _bodyText1, _bodyText2;
    std::function<void(int)> _yesCallback, _noCallback;
    int _dataIndex = 0;

    AUTHORED(DecisionControllerOverlay, _headerText, _bodyText1, _bodyText2, OnYesPressed, OnNoPressed)
};

}  // namespace Slots
