#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "engine/object/Object.h"
#include "engine/object/OfThisRun.h"

namespace Engine {
class SceneObject;
}

namespace Slots {

class IMachine;
class SymbolRenderTexture;
class SymbolRenderTextureConfig;

// Provides pictures of a machine's symbols for dialogs. Copies of the symbols lie far away from the reels,
// each with a camera of its own. They are destroyed with the machine.
class SymbolRenderTextureManager : public Engine::Object {
public:
    explicit SymbolRenderTextureManager(IMachine& slotGame);
    ~SymbolRenderTextureManager() override;

    // Takes the name of the template. Returns null if the machine's configuration does not list that symbol.
    SymbolRenderTexture* GetSymbolRenderTexture(const std::string& symbolName) const;

private:
    void Generate(Engine::SceneObject& machine);
    SymbolRenderTexture& Generate(Engine::SceneObject& holder, const Engine::SceneObject& symbol);

    static inline auto& _machinesGenerated = Engine::OfThisRun<int>();  // since the start of the game

    std::shared_ptr<SymbolRenderTextureConfig> _config;
    std::unordered_map<std::string, Engine::Ref<SymbolRenderTexture>> _symbolTextures;
};

}  // namespace Slots
