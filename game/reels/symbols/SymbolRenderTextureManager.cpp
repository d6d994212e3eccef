#include "game/reels/symbols/SymbolRenderTextureManager.h"

namespace Slots {

SymbolRenderTextureManager::SymbolRenderTextureManager(SlotGame&) {}
SymbolRenderTextureManager::~SymbolRenderTextureManager() = default;
SymbolRenderTexture* SymbolRenderTextureManager::GetSymbolRenderTexture(const std::string&) const {
    return nullptr;
}

}  // namespace Slots
