#pragma once

#include <cstdint>
#include <vector>

#include "game/bonuses/pickem/filmed/FilmedSceneDialog.h"

namespace Slots {

// Shows the filmed scene of a pick'em, and gives the scene its prizes as named values.
class BankerPickemGame : public FilmedSceneDialog {
public:
    void Initialize(SlotGame* slotGame) override;
    // The first values belong to the picks, the others are shown afterwards.
    using BaseDialog::Show;
    void Show(std::vector<std::uint64_t> _values, std::function<void()> _finished);

private:
    Engine::Ref<Engine::SceneObject> _containerPickemController;
    AUTHORED(BankerPickemGame, _containerPickemController)
};

}  // namespace Slots
