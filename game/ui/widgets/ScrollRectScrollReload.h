#pragma once

#include <functional>

#include "engine/ui/ScrollRect.h"

namespace Slots {

// Reloads a list when the player pulls it down beyond its top, once for each pull. It belongs on the scroll
// view's object.
class ScrollRectScrollReload : public Engine::Component, public Engine::IDragHandler {
public:
    // The callback has to call `done` when everything is loaded.
    using ReloadCallback = std::function<void(std::function<void()> done)>;
    void Initialize(ReloadCallback reloadScrollDataCallback);

    void OnBeginDrag(const Engine::PointerEvent&) override { _hasFiredRefreshThisDrag = false; }
    void OnEndDrag(const Engine::PointerEvent&) override { _hasFiredRefreshThisDrag = false; }

private:
    void OnScrolled(Engine::Vector position);

    Engine::Ref<Engine::ScrollRect> _scrollRect;
    float _reloadDistance = 1.25f;  // how far the list has to be pulled, in units
    AUTHORED(ScrollRectScrollReload, _scrollRect, _reloadDistance)

    ReloadCallback _reloadScrollDataCallback;
    bool _isRetrievingNewMessages = false, _hasFiredRefreshThisDrag = false;
};

}  // namespace Slots
