#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Slots {

// Gives something that a page shows the name by which its texts call it.
class PaytableObject : public Engine::Component {
public:
    const std::string& HumanName() const { return _humanName; }

private:
    std::string _humanName;
    AUTHORED(PaytableObject, _humanName)
};

}  // namespace Slots
