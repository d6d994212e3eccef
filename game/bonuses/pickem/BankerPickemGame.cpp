/*
 * Pads with zeros or cuts the prize list to the slots of the scene, stores each prize as a named
 * value with its tally at zero, and then starts the scene.
 */
#include "game/bonuses/pickem/BankerPickemGame.h"

#include "engine/object/Described.h"
#include "game/bonuses/pickem/filmed/SceneValues.h"

namespace Slots {

DESCRIBED(BankerPickemGame, FilmedSceneDialog);

void BankerPickemGame::Initialize(SlotGame* slotGame) {
    BaseDialog::Initialize(slotGame);
    MakeScene("/Bonuses/Pickem/Prefabs/", "_Bonus", _containerPickemController);
}

void BankerPickemGame::Show(std::vector<std::uint64_t> _values, std::function<void()> _finished) {
    _values.resize(SceneValues::kSlots);
    SceneValues::Set(SceneValues::kTotal, 0);
    // Written before ShowScene, so that the numbers of an earlier showing are gone when the scene
    // starts.
    for (int slot = 0; slot < SceneValues::kSlots; ++slot) {
        SceneValues::Set(SceneValues::Tally(slot), 0);
        SceneValues::Set(SceneValues::Target(slot), int(_values[slot]));
    }
    ShowScene(std::move(_finished));
}

}  // namespace Slots
