/*
 * Builds a row of dots by copying a template, lays them out around the row's centre and lights one
 * of them. Creating replaces the old dots, sizes the new ones and then lights the first.
 */
#include "game/ui/widgets/PageIndicatorsManager.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Rectangle.h"
#include "game/core/objects/ObjectTools.h"
#include "game/ui/widgets/PageIndicatorController.h"

namespace Slots {

using Engine::Component;
using Engine::SceneObject;

DESCRIBED(PageIndicatorsManager, Component);

void PageIndicatorsManager::CreatePageIndicators(int size) {
    for (const auto& dot : pageIndicatorControllers)
        if (dot) Engine::Destroy(&dot->Host());
    pageIndicatorControllers.clear();
    // The old dots are already gone here, so the row stays empty and SetIndex ignores every index.
    if (size < 2) return;
    while (size-- > 0)
        pageIndicatorControllers.emplace_back(&Engine::Content::Copy(*PageIndicatorController, &Host()));
    ResizeElements();
    SetIndex(0);
}

// Makes the dots as high as the row, and centres them in it.
void PageIndicatorsManager::ResizeElements() {
    const Engine::Vector row = SizeOf(Host());
    const auto count = float(pageIndicatorControllers.size());
    for (float i = 0; const auto& controller : pageIndicatorControllers) {
        SceneObject& dot = controller->Host();
        const float width = row.y * GameUtils::WidthAspectRatio(SizeOf(dot));
        // In a row of 200 by 20 with square dots and a ratio of 0.05, dots are 20 wide with gaps
        // of 10, so three dots have their middles at 70, 100 and 130.
        const float middle = row.x / 2 + (SpacingRatio * row.x + width) * (i++ - count / 2 + 0.5f);
        PlaceInParent(dot, Engine::kHorizontal, middle - width / 2, width);
        PlaceInParent(dot, Engine::kVertical, 0, row.y);
    }
}

void PageIndicatorsManager::SetIndex(int index) {
    if (index < 0 || index >= int(pageIndicatorControllers.size())) return;
    for (int i = 0; const auto& dot : pageIndicatorControllers) dot->SetIsOn(i++ == index);
}

}  // namespace Slots
