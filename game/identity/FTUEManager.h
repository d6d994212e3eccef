#pragma once

#include <string>

namespace Slots {

// Leads new players through their first steps, into one machine and to their first spin.
class FTUEManager {
public:
    static FTUEManager& Instance();

    bool Enabled = false;
    std::string FunnelMachineId() const;  // the only machine to enter for now; empty: any
};

}  // namespace Slots
