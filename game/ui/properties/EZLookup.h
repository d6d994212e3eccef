#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Slots {

// Shows a named value in the label on the same object. It looks for the value in each frame, so the value may
// also be added later.
class EZLookup : public Engine::Component {
public:
    void OnFrame() override;

protected:
    virtual std::string Text() const = 0;

    std::string prefix;
    AUTHORED(EZLookup, prefix)
};

class EZIntLookup : public EZLookup {
public:
    std::string EZIntId;

private:
    std::string Text() const override;

    std::string format = "{0}";
    AUTHORED(EZIntLookup, EZIntId, format)
};

}  // namespace Slots
