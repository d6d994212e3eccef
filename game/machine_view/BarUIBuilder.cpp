/*
 * Fills the bottom and the top bar of a screen from two lists of builders, on start or when asked.
 * For each list, the first builder that agrees copies its bar below that bar's parent, and
 * listeners are told.
 */
#include "game/machine_view/BarUIBuilder.h"

#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "game/machine_view/BarUIBuilderBase.h"

namespace Slots {

using Engine::Component;
DESCRIBED(BarUIBuilder, Component);

void BarUIBuilder::OnStarted() {
    if (_buildOnStart) BuildBars();
}

// Builds the first bar that is needed. The builders before it are destroyed, so that they are not asked
// again.
static void BuildFirst(const std::vector<Engine::Ref<BarUIBuilderBase>>& builders,
                       Engine::SceneObject* parent, const BarUIBuilder::Built& askedFor,
                       Engine::Event<Engine::SceneObject&>& built) {
    for (const auto& builder : builders) {
        if (!builder->ShouldBuild()) {
            Engine::Destroy(&builder->Host());
            continue;
        }
        Engine::SceneObject& bar = builder->Build(*parent);
        // The caller's own callback sees the bar before the listeners of the event do.
        if (askedFor) askedFor(bar);
        built(bar);
        // Builders after the chosen one are neither asked nor destroyed.
        return;
    }
}

void BarUIBuilder::BuildBars(const Built& onTopBarBuiltAction, const Built& onBottomBarBuildAction) {
    BuildFirst(_bottomBarUiList, _bottomBarParent, onBottomBarBuildAction, OnBottomBarBuilt);
    BuildFirst(_topBarUiList, _topBarParent, onTopBarBuiltAction, OnTopBarBuilt);
    // Only after both bars are built do their parents move up to become siblings of this object.
    for (const auto& parent : {_bottomBarParent, _topBarParent})
        if (parent) parent->SetParent(Host().Parent());
}

}  // namespace Slots
