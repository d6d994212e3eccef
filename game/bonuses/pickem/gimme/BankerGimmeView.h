#pragma once

#include "game/bonuses/pickem/filmed/FilmedSceneDialog.h"

namespace Slots {

// Shows the filmed scene in which the prize of a `BankerGimmeBonus` is counted up.
class BankerGimmeView : public FilmedSceneDialog {
public:
    void Initialize(SlotGame* slotGame) override;
    using BaseDialog::Show;
    void Show(std::uint64_t _totalPayout, std::function<void()> _finished);

private:
    Engine::Ref<Engine::SceneObject> _containerController;
    AUTHORED(BankerGimmeView, _containerController)
};

}  // namespace Slots
