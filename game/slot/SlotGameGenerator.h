#pragma once

namespace Slots {

class SlotGame;

// Builds what a machine's configuration describes: reels, masks, visuals, anticipation, the display of wins,
// bonuses and features.
class SlotGameGenerator {
public:
    explicit SlotGameGenerator(SlotGame& slotGame) : _slotGame(slotGame) {}

    void Generate();  // throws on a faulty configuration, and then leaves the machine half built

private:
    void GeneratePaylines();

    SlotGame& _slotGame;
};

}  // namespace Slots
