#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// The coins that a line has won. It belongs to the line's stroke, and stands on the middle one of the symbols
// that win. When all lines are shown at once, it stays empty.
class PaylineWinAmount : public Engine::Component {
public:
    void OnCreated() override;
};

}  // namespace Slots
