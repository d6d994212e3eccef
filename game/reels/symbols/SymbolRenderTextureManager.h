#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "engine/object/Object.h"

namespace Engine {
class SceneObject;
}

namespace Slots {

class IMachine;
class SymbolRenderTexture;
class SymbolRenderTextureConfig;

// Lets dialogs show a machine's symbols as pictures. Those stand far beside the reels, each with a camera of
// its own, and leave with the machine.
class SymbolRenderTextureManager : public Engine::Object {
public:
    explicit SymbolRenderTextureManager(IMachine& slotGame);
    ~SymbolRenderTextureManager() override;

    // By the name of its template; none if the machine does not list it.
    SymbolRenderTexture* GetSymbolRenderTexture(const std::string& symbolName) const;

private:
    void Generate(Engine::SceneObject& machine);
    SymbolRenderTexture& Generate(Engine::SceneObject& holder, const Engine::SceneObject& symbol);

    static inline int _machinesGenerated = 0;  // since the game was started

    std::shared_ptr<SymbolRenderTextureConfig> _config;
    std::unordered_map<std::string, Engine::Ref<SymbolRenderTexture>> _symbolTextures;
};

}  // namespace Slots
