#pragma once

namespace Slots {

class SlotGame;

// Builds what a machine's configuration describes: reels, masks, visuals, suspense, the display of its wins,
// bonuses and features.
class SlotGameGenerator {
public:
    explicit SlotGameGenerator(SlotGame& slotGame) : _slotGame(slotGame) {}

    void Generate();  // what fails comes out of it, and leaves the machine half built

private:
    void GeneratePaylines();

    SlotGame& _slotGame;
};

}  // namespace Slots
