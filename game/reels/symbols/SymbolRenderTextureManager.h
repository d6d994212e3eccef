#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "engine/scene/Component.h"

namespace Slots {

class SlotGame;
class SymbolRenderTexture;
class SymbolRenderTextureConfig;

// Lets dialogs show a machine's symbols as pictures. Those stand far beside the reels, each with a camera of
// its own, and leave with the machine.
class SymbolRenderTextureManager : public Engine::Object {
public:
    explicit SymbolRenderTextureManager(SlotGame& slotGame);
    ~SymbolRenderTextureManager() override;

    // By the name of its template; none if the machine does not list it.
    SymbolRenderTexture* GetSymbolRenderTexture(const std::string& symbolName) const;

private:
    Engine::Routine Generate();
    SymbolRenderTexture& Generate(Engine::SceneObject& holder, const Engine::SceneObject& symbol);

    static inline int _machinesGenerated = 0;  // since the game was started

    SlotGame& _slotGame;
    std::shared_ptr<SymbolRenderTextureConfig> _config;
    std::unordered_map<std::string, Engine::Ref<SymbolRenderTexture>> _symbolTextures;
};

}  // namespace Slots
