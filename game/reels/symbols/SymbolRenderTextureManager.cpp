/*
 * Builds one picture for each symbol that the machine's configuration lists, and finds the
 * pictures by name later. The constructor loads the configuration and, if there is one, generates
 * everything at once. Each symbol gets a holder with a camera and a copy of the template, and its
 * picture is drawn once through SymbolRenderTexture. Without a configuration the map stays empty,
 * so each lookup returns null.
 */
#include "game/reels/symbols/SymbolRenderTextureManager.h"

#include "engine/render/Camera.h"
#include "engine/scene/Content.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/IMachine.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolRenderTexture.h"
#include "game/reels/symbols/SymbolRenderTextureConfig.h"

namespace Slots {

SymbolRenderTextureManager::SymbolRenderTextureManager(IMachine& slotGame) {
    const std::string& machine = slotGame.MachineName();
    _config = slotGame.AssetLoader()->LoadAsset<SymbolRenderTextureConfig>(
        machine, machine + "/Config/SymbolRenderTextureConfig", true, false);
    if (_config) Generate(slotGame.Host());
}

SymbolRenderTextureManager::~SymbolRenderTextureManager() = default;

SymbolRenderTexture* SymbolRenderTextureManager::GetSymbolRenderTexture(const std::string& symbolName) const {
    const auto found = _symbolTextures.find(symbolName);
    return found == _symbolTextures.end() ? nullptr : found->second.Get();
}

void SymbolRenderTextureManager::Generate(Engine::SceneObject& machine) {
    constexpr float XInitialPosition = 1000, XMachineOffset = 100;  // farther away than any screen is wide
    // Counts from 0 and takes the old value, so each machine gets its own number and its own
    // column of symbols.
    const float number = float(_machinesGenerated++);
    Engine::SceneObject& container = machine.AddChild("SymbolRenderTextures");
    container.SetWorldPosition({XInitialPosition * number, 0});
    for (std::size_t i = 0; i < _config->Symbols().size(); ++i) {
        const Engine::SceneObject& symbol = *_config->Symbols()[i];
        Engine::SceneObject& holder = container.AddChild(symbol.Name());
        // This is a world position, so the container's own place does not matter. For the third
        // machine (number 2) and a symbol offset of 10, the symbol at index 3 lies at x = 1000 +
        // 100 * 2 = 1200 and y = 30.
        holder.SetWorldPosition(
            {XInitialPosition + XMachineOffset * number, _config->SymbolYOffset() * float(i)});
        SymbolRenderTexture& texture = Generate(holder, symbol);
        // Needs no callback. The refresh turns the camera off again after the frame, so it costs
        // nothing until the next request.
        texture.RefreshRenderTexture({});
        // If two templates have the same name, the later one replaces the earlier one in the map.
        _symbolTextures[symbol.Name()] = &texture;
    }
}

SymbolRenderTexture& SymbolRenderTextureManager::Generate(Engine::SceneObject& holder,
                                                          const Engine::SceneObject& symbol) {
    const SymbolRenderTextureCameraConfig& config = _config->CameraConfigFor(symbol.Name());
    auto& camera = holder.AddChild("Camera").Add<Engine::Camera>();
    camera.SetOrthographicSize(config._cameraOrthographicSize);
    camera.SetDepth(config._cameraDepth);
    camera.DrawPicture(_config->RenderTextureWidth(), _config->RenderTextureHeight());

    // The copy and the camera share the holder as parent, so they stay together wherever the
    // holder is placed.
    Engine::SceneObject& copy = Engine::Content::Copy(symbol, &holder);
    copy.SetPosition(_config->SymbolSpawnPosition());
    // A template may be inactive, and its copy has to be active to be drawn.
    copy.SetActive(true);
    auto& texture = holder.Add<SymbolRenderTexture>();
    texture.Initialize(&camera, copy.Get<Symbol>());
    return texture;
}

}  // namespace Slots
