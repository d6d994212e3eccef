#include "game/reels/symbols/SymbolRenderTextureManager.h"

#include "engine/render/Camera.h"
#include "engine/scene/Content.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolRenderTexture.h"
#include "game/reels/symbols/SymbolRenderTextureConfig.h"
#include "game/slot/SlotGame.h"

namespace Slots {

SymbolRenderTextureManager::SymbolRenderTextureManager(SlotGame& slotGame) : _slotGame(slotGame) {
    const std::string& machine = slotGame.MachineName();
    _config = slotGame.AssetLoader()->LoadAsset<SymbolRenderTextureConfig>(
        machine, machine + "/Config/SymbolRenderTextureConfig", true, false);
    if (_config) slotGame.StartRoutine(Generate());
}

SymbolRenderTextureManager::~SymbolRenderTextureManager() = default;

SymbolRenderTexture* SymbolRenderTextureManager::GetSymbolRenderTexture(const std::string& symbolName) const {
    const auto found = _symbolTextures.find(symbolName);
    return found == _symbolTextures.end() ? nullptr : found->second.Get();
}

Engine::Routine SymbolRenderTextureManager::Generate() {
    constexpr float XInitialPosition = 1000, XMachineOffset = 100;  // no screen is as wide
    const float machine = float(_machinesGenerated++);
    Engine::SceneObject& container = _slotGame.Host().AddChild("SymbolRenderTextures");
    container.SetWorldPosition({XInitialPosition * machine, 0});
    for (std::size_t i = 0; i < _config->Symbols().size(); ++i) {
        const Engine::SceneObject& symbol = *_config->Symbols()[i];
        Engine::SceneObject& holder = container.AddChild(symbol.Name());
        holder.SetWorldPosition(
            {XInitialPosition + XMachineOffset * machine, _config->SymbolYOffset() * float(i)});
        _symbolTextures[symbol.Name()] = &Generate(holder, symbol);
    }
    co_await Engine::EndOfFrame();
    for (const auto& [name, texture] : _symbolTextures) texture->DisableRenderTextureUpdates();
}

SymbolRenderTexture& SymbolRenderTextureManager::Generate(Engine::SceneObject& holder,
                                                          const Engine::SceneObject& symbol) {
    const SymbolRenderTextureCameraConfig& config = _config->CameraConfigFor(symbol.Name());
    auto& camera = holder.AddChild("Camera").Add<Engine::Camera>();
    camera.SetOrthographicSize(config._cameraOrthographicSize);
    camera.SetDepth(config._cameraDepth);
    camera.DrawPicture(_config->RenderTextureWidth(), _config->RenderTextureHeight());

    Engine::SceneObject& copy = Engine::Content::Copy(symbol, &holder);
    copy.SetPosition(_config->SymbolSpawnPosition());
    copy.SetActive(true);
    auto& texture = holder.Add<SymbolRenderTexture>();
    texture.Initialize(&camera, copy.Get<Symbol>());
    return texture;
}

}  // namespace Slots
