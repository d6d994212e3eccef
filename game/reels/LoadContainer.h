#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/object/Object.h"
#include "engine/object/Value.h"

namespace Slots {

// The texts of several machines in a single asset, for tools that pack them.
class LoadContainer : public Engine::Asset {
public:
    std::map<std::string, std::string> GenerateBlobCollection() const;  // by name

private:
    std::vector<std::string> m_machineJSONFiles;  // files in content/texts

    AUTHORED(LoadContainer, m_machineJSONFiles)
};

}  // namespace Slots
