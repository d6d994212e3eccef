#pragma once

#include <string>

#include "engine/object/Class.h"
#include "engine/object/Object.h"

namespace Slots {

// Identifies a symbol of the reels in content, for example to give it a sound.
class SymbolIdentifier : public Engine::Asset {
public:
    const std::string& SymbolId() const { return _symbolId; }
    const std::string& SymbolName() const { return _symbolName; }  // the name for players

private:
    std::string _symbolId, _symbolName;
    AUTHORED(SymbolIdentifier, _symbolId, _symbolName)
};

}  // namespace Slots
