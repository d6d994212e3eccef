/*
 * Hides the listed renderers and plays a copy of the cover prefab in their place, until the
 * component is disabled. The prefab must be set, by content or by SetCoverPrefab, before
 * AnimateCover copies it.
 */
#include "game/reels/symbols/SymbolCoverPresentation.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/render/RendererComponent.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"

namespace Slots {

DESCRIBED(SymbolCoverPresentation, BaseSymbolPresentation);

void SymbolCoverPresentation::SetCoverPrefab(Engine::Animator* coverPrefab) { _coverPrefab = coverPrefab; }

void SymbolCoverPresentation::AnimateCover() {
    EnableRenderers(false);
    _cover = &Engine::Content::Copy(*_coverPrefab, &Host());
    _cover->Host().SetScale({1, 1});
    _cover->SetTrigger("triggerPlay");
}

void SymbolCoverPresentation::OnDisabled() {
    // _cover also tells whether AnimateCover has run. Without a cover, the renderers keep the
    // state that they have.
    if (!_cover) return;
    Engine::Destroy(&_cover->Host());
    _cover = nullptr;
    EnableRenderers(true);
}

void SymbolCoverPresentation::EnableRenderers(bool enable) {
    for (const auto& renderer : _renderers) renderer->SetEnabled(enable);
}

}  // namespace Slots
