#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

class BarUIBuilderBase;

// Gives a screen its bars: of each list the first one that wants to be there.
class BarUIBuilder : public Engine::Component {
public:
    using Built = std::function<void(Engine::SceneObject& bar)>;

    // First the bottom bar, then the top bar.
    void BuildBars(const Built& onTopBarBuiltAction = {}, const Built& onBottomBarBuildAction = {});

    Engine::Event<Engine::SceneObject&> OnTopBarBuilt, OnBottomBarBuilt;

    void OnStarted() override;

private:
    std::vector<Engine::Ref<BarUIBuilderBase>> _topBarUiList, _bottomBarUiList;
    Engine::OptionalRef<Engine::SceneObject> _topBarParent, _bottomBarParent;
    bool _buildOnStart = false;  // else somebody calls `BuildBars`
    AUTHORED(BarUIBuilder, _topBarUiList, _bottomBarUiList, _topBarParent, _bottomBarParent, _buildOnStart)
};

}  // namespace Slots
