#pragma once

#include <memory>
#include <vector>

namespace Slots {

class IMachine;
class MaskLayoutConfig;

// Builds the masks that form the reel window of a machine, from its configuration.
class MaskGenerator {
public:
    using Layouts = std::vector<std::shared_ptr<MaskLayoutConfig>>;

    MaskGenerator(IMachine& slotGame, Layouts maskLayout)
        : _slotGame(slotGame), _maskLayout(std::move(maskLayout)) {}
    void Generate();

private:
    IMachine& _slotGame;
    Layouts _maskLayout;
};

}  // namespace Slots
