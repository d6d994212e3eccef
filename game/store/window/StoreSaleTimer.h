#pragma once

#include "engine/object/Clock.h"
#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

class StoreViewController;

// Counts down to the end of a sale. Has the store's cells built anew then, and when a sale begins.
class StoreSaleTimer : public Engine::Component {
public:
    void OnStoreComplete();  // called when a layout has arrived

    void OnCreated() override;

private:
    bool IsSale() const;
    Engine::TimeSpan TimeLeft() const;
    Engine::Routine AwaitSale();
    Engine::Routine CountDown();

    Engine::Ref<StoreViewController> storeViewController;
    // A child object, so that the timer itself stays active; shown only during a sale.
    Engine::Ref<Engine::SceneObject> _parentContainer;
    Engine::Ref<Engine::Label> _saleTimerText;
    bool debug = false;  // for authors: shows a sale of this length, whatever the backend says
    int totalHours = 0, totalMinutes = 0, totalSeconds = 0;
    AUTHORED(StoreSaleTimer, storeViewController, _parentContainer, _saleTimerText, debug, totalHours,
             totalMinutes, totalSeconds)

    Engine::Instant endTime;
    Engine::RoutineHandle _countdown;
};

}  // namespace Slots
