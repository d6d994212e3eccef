#pragma once

#include <vector>

#include "game/bonuses/ChooserPick.h"

namespace Engine {
class Label;
}  // namespace Engine

namespace Slots {

namespace SpinModel {
struct GenieGatewayBonus;
}

// One of the genie's lamps.
class GenieChooserBonusPick : public ChooserPick {
public:
    void SetValue(const SpinModel::GenieGatewayBonus& award);

private:
    std::vector<Engine::Ref<Engine::Label>> TextValues;
    AUTHORED(GenieChooserBonusPick, TextValues)
};

}  // namespace Slots
