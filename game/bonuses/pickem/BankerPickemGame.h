#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "game/bonuses/BaseDialog.h"

namespace Engine {
class Image;
}

namespace Slots {

class BankerOutroDialog;
class PickemMasterController;

// Shows the film of a pick'em's scene, hands that the prizes by their names, and tells the total. The machine
// does not count it among its open dialogs. Its animator fades the film in, and in the state "Hide" out.
class BankerPickemGame : public BaseDialog {
public:
    void Initialize(SlotGame* slotGame) override;
    // The first values go to the picks, the others are shown afterwards.
    using BaseDialog::Show;
    void Show(std::vector<std::uint64_t> _values, std::function<void()> _finished);

private:
    void BonusGameCompleted() { ShowPickemFinishedDialog(); }
    void ShowPickemFinishedDialog();
    void Finished();
    Engine::Routine EndAfterOutro();
    void HidingFinished() override;

    std::function<void()> finished;
    Engine::Ref<BankerOutroDialog> winOutroDialog;
    Engine::Ref<PickemMasterController> pickemMasterControllerInstance;

    Engine::Ref<Engine::Image> panel;
    Engine::Ref<Engine::SceneObject> _containerPickemController;
    AUTHORED(BankerPickemGame, panel, _containerPickemController)
};

}  // namespace Slots
