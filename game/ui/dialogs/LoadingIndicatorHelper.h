#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

class LoadingIndicator;

// For screens that fetch their data themselves: a loading indicator of their own, one at a time.
class LoadingIndicatorHelper : public Engine::Component {
public:
    void LoadingIndicatorStart(bool fireEvent);
    void LoadingIndicatorEnd(bool fireEvent);

    // Nothing has to be waited for, but the listeners shall hear of it all the same.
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
