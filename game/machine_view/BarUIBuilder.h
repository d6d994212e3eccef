#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

class BarUIBuilderBase;

// Builds the top and the bottom bar of a screen. Each has a list of builders, and the first that is needed
// builds the bar.
class BarUIBuilder : public Engine::Component {
public:
    using Built = std::function<void(Engine::SceneObject& bar)>;

    // Builds the bottom bar first, then the top bar.
    void BuildBars(const Built& onTopBarBuiltAction = {}, const Built& onBottomBarBuildAction = {});

    Engine::Event<Engine::SceneObject&> OnTopBarBuilt, OnBottomBarBuilt;

    void OnStarted() override;

private:
    std::vector<Engine::Ref<BarUIBuilderBase>> _topBarUiList, _bottomBarUiList;
    Engine::OptionalRef<Engine::SceneObject> _topBarParent, _bottomBarParent;
    bool _buildOnStart = false;  // if false, someone else has to call `BuildBars`
    AUTHORED(BarUIBuilder, _topBarUiList, _bottomBarUiList, _topBarParent, _bottomBarParent, _buildOnStart)
};

}  // namespace Slots
