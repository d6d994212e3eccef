#pragma once

#include "engine/object/Clock.h"
#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

class StoreViewController;

// Counts a sale down in the store window, and has the cells built anew at its end.
class StoreSaleTimer : public Engine::Component {
public:
    void OnStoreComplete();  // a layout has come

    void OnCreated() override;

private:
    Engine::TimeSpan TimeLeft() const;
    Engine::Routine CountDown();

    Engine::Ref<StoreViewController> storeViewController;
    Engine::Ref<Engine::SceneObject> _parentContainer;  // below its own object; shown only during a sale
    Engine::Ref<Engine::Label> _saleTimerText;
    bool debug = false;  // for authors: a sale of this length, whatever the backend says
    int totalHours = 0, totalMinutes = 0, totalSeconds = 0;
    AUTHORED(StoreSaleTimer, storeViewController, _parentContainer, _saleTimerText, debug, totalHours,
             totalMinutes, totalSeconds)

    Engine::Instant endTime;
    Engine::RoutineHandle _countdown;
};

}  // namespace Slots
