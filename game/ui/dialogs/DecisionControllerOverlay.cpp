/*
 * Fills in a question and reports the answer with the caller's index, which is stored and returned
 * without being interpreted. Yes and no each run their callback and then dismiss the dialog, while
 * the back key dismisses it without calling either.
 */
#include "game/ui/dialogs/DecisionControllerOverlay.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"

namespace Slots {

DESCRIBED(DecisionControllerOverlay, Overlay);

void DecisionControllerOverlay::Initialize(std::string argHeader, std::string argBodyText1, int argDataIndex,
                                           std::function<void(int)> argYesCallback,
                                           std::function<void(int)> argNoCallback, std::string argBodyText2) {
    _headerText->SetText(std::move(argHeader));
    _bodyText1->SetText(std::move(argBodyText1));
    _bodyText2->Host().SetActive(!argBodyText2.empty());
    _bodyText2->SetText(std::move(argBodyText2));
    _dataIndex = argDataIndex;
    _yesCallback = std::move(argYesCallback);
    _noCallback = std::move(argNoCallback);
}

void DecisionControllerOverlay::OnYesPressed() {
    // The callback comes before `Dismiss`, so it runs while the dialog has not yet been dismissed.
    // An empty one is skipped, and the dialog still closes.
    if (_yesCallback) _yesCallback(_dataIndex);
    Dismiss();
}

void DecisionControllerOverlay::OnNoPressed() {
    if (_noCallback) _noCallback(_dataIndex);
    Dismiss();
}

}  // namespace Slots
