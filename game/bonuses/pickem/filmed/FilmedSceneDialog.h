#pragma once

#include <functional>
#include <string>

#include "game/slot/dialogs/BaseDialog.h"

namespace Engine {
class Image;
}

namespace Slots {

class BankerOutroDialog;
class FilmedSceneController;

// The base of the dialogs that show the film of a scene, and then the total that the scene has counted. The
// machine does not count them among its open dialogs. The animator fades the film in, and in the state "Hide"
// out.
class FilmedSceneDialog : public BaseDialog {
protected:
    void MakeScene(const std::string& folder, const std::string& name, Engine::SceneObject* parent);
    void ShowScene(std::function<void()> _finished);  // the scene's values have to be set before

private:
    void BonusGameCompleted() { ShowPickemFinishedDialog(); }
    void ShowPickemFinishedDialog();
    void Finished();
    Engine::Routine OutroHide();
    void HidingFinished() override;

    std::function<void()> finished;
    Engine::Ref<BankerOutroDialog> winOutroDialog;
    Engine::Ref<FilmedSceneController> masterControllerInstance;

    Engine::Ref<Engine::Image> panel;
    AUTHORED(FilmedSceneDialog, panel)
};

}  // namespace Slots
