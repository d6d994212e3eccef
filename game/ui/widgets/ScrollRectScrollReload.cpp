#include "game/ui/widgets/ScrollRectScrollReload.h"

#include "engine/object/Described.h"
#include "engine/ui/Rectangle.h"

namespace Slots {

using Engine::Component;

DESCRIBED(ScrollRectScrollReload, Component);

void ScrollRectScrollReload::Initialize(ReloadCallback reloadScrollDataCallback) {
    _reloadScrollDataCallback = std::move(reloadScrollDataCallback);
    _scrollRect->OnValueChanged().Add(this, &ScrollRectScrollReload::OnScrolled);
}

void ScrollRectScrollReload::OnScrolled(Engine::Vector) {
    // Only a drag counts, because a list also moves when it is filled, and when it springs back.
    if (!_scrollRect->IsDragged() || _isRetrievingNewMessages || _hasFiredRefreshThisDrag) return;
    const auto topOf = [](const Engine::SceneObject& object) { return WorldCorners(object)[1].y; };
    if (topOf(_scrollRect->ViewRect()) - topOf(*_scrollRect->Content()) < _reloadDistance) return;

    _isRetrievingNewMessages = _hasFiredRefreshThisDrag = true;
    if (_reloadScrollDataCallback)
        _reloadScrollDataCallback(Tied(this, [this] { _isRetrievingNewMessages = false; }));
}

}  // namespace Slots
