#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

class LoadingIndicator;

// For screens that fetch their data themselves. Shows a loading indicator from the screen's own template, one
// at a time.
class LoadingIndicatorHelper : public Engine::Component {
public:
    void LoadingIndicatorStart(bool fireEvent);
    void LoadingIndicatorEnd(bool fireEvent);

    // Raise the events without an indicator, for a screen that doesn't have to wait.
    void SkipLoadFireOnLoadStartEvents() { _onLoadStart(); }
    void SkipLoadFireOnLoadEndEvents() { _onLoadEnd(); }

private:
    Engine::Ref<LoadingIndicator> _loadingIndicatorTemplate;
    Engine::Event<> _onLoadStart, _onLoadEnd;
    Engine::Ref<LoadingIndicator> loadingIndicator;

    AUTHORED(LoadingIndicatorHelper, _loadingIndicatorTemplate, _onLoadStart, _onLoadEnd,
             LoadingIndicatorStart, LoadingIndicatorEnd, SkipLoadFireOnLoadStartEvents,
             SkipLoadFireOnLoadEndEvents)
};

}  // namespace Slots
