/*
 * Keeps dividers between groups of tiles, reusing copies from earlier calls and hiding those it
 * does not need.
 */
#include "game/lobby/tiles/DividerManager.h"

#include <algorithm>

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/lobby/tiles/LockedLobbyTileHolder.h"

namespace Slots {

using Engine::Component;
DESCRIBED(DividerManager, Component);

int DividerManager::GetNonDividerChildCount() const {
    return int(std::ranges::count_if(_tileParent->Children(), [this](const auto& child) {
        // Dividers are filtered out because they can share a parent with the tiles; counting them
        // would ask for still more dividers.
        if (const auto* holder = child->template Get<LockedLobbyTileHolder>()) return !holder->IsEmpty();
        return !std::ranges::count(_currentDividers, child.get(), &Engine::Ref<Engine::SceneObject>::Get);
    }));
}

// Dividers are reused. There is none behind the last tile.
void DividerManager::UpdateDividers() {
    for (Engine::SceneObject* divider : _currentDividers) divider->SetActive(false);
    // With a separation of 3, 3 tiles need no divider, 4 need one and 7 need two. No tiles give -1
    // / 3, which is 0.
    const int needed = (GetNonDividerChildCount() - 1) / _dividerSeparationCount;
    while (int(_currentDividers.size()) < needed) {
        _currentDividers.emplace_back(&Engine::Content::Copy(*_divider, _dividerParent));
        _currentDividers.back()->SetActive(false);
    }
    for (int i = 0; i < int(_currentDividers.size()); ++i) {
        // Counts the dividers already placed before this one: with a separation of 3 the targets
        // are 3, 7, 11.
        const int target = (i + 1) * (_dividerSeparationCount + 1) - 1;
        // At least one child has to follow the divider. The size is cast first, so that fewer than
        // two children give a negative limit instead of a huge one.
        if (target > int(_dividerParent->Children().size()) - 2) continue;
        _currentDividers[std::size_t(i)]->SetSiblingIndex(std::size_t(target));
        _currentDividers[std::size_t(i)]->SetActive(true);
    }
}

}  // namespace Slots
