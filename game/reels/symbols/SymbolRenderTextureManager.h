#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "engine/object/Object.h"

namespace Slots {

class SlotGame;
class SymbolRenderTexture;

// Lets dialogs show a machine's symbols as pictures.
class SymbolRenderTextureManager {
public:
    explicit SymbolRenderTextureManager(SlotGame& slotGame);
    ~SymbolRenderTextureManager();

    // By the name of its template; none if the machine does not list it.
    SymbolRenderTexture* GetSymbolRenderTexture(const std::string& symbolName) const;
};

}  // namespace Slots
