#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Slots {

// Stores the name that the texts of a page use for an object.
class PaytableObject : public Engine::Component {
public:
    const std::string& HumanName() const { return _humanName; }

private:
    std::string _humanName;
    AUTHORED(PaytableObject, _humanName)
};

}  // namespace Slots
