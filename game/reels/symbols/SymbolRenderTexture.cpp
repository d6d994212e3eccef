/*
 * Holds the camera that draws a symbol and turns it on only while the picture has to change. A
 * refresh is a routine that enables the camera, waits for the end of the frame, disables it and
 * then calls back. Initialize has to come first, because RenderTexture uses the camera without a
 * check.
 */
#include "game/reels/symbols/SymbolRenderTexture.h"

#include "engine/object/Described.h"
#include "engine/render/Camera.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SymbolRenderTexture, Component);

void SymbolRenderTexture::Initialize(Engine::Camera* renderCamera, Slots::Symbol* symbol) {
    _camera = renderCamera;
    _symbol = symbol;
}

std::shared_ptr<Engine::Picture> SymbolRenderTexture::RenderTexture() const {
    return _camera->TargetTexture();
}
Slots::Symbol* SymbolRenderTexture::Symbol() const { return _symbol; }

void SymbolRenderTexture::EnableRenderTextureUpdates() {
    if (_camera) _camera->SetEnabled(true);
}
void SymbolRenderTexture::DisableRenderTextureUpdates() {
    if (_camera) _camera->SetEnabled(false);
}

void SymbolRenderTexture::RefreshRenderTexture(std::function<void()> callback) {
    StartRoutine(Refresh(std::move(callback)));
}

Engine::Routine SymbolRenderTexture::Refresh(std::function<void()> callback) {
    EnableRenderTextureUpdates();
    co_await Engine::EndOfFrame();
    // This also ends continuous updates that were enabled before the refresh.
    DisableRenderTextureUpdates();
    if (callback) callback();
}

}  // namespace Slots
