#pragma once

#include <functional>
#include <memory>

#include "engine/object/Clock.h"
#include "engine/scene/Component.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

class RetrievalIdentifier;

// The store's free coins: a button, which after a press shows the time until the next free coins.
class BonusCollect : public Engine::Component {
public:
    // Used while the cell is being built. Call `SetupStoreBonusCollect` when its decorations exist.
    Engine::SceneObject& CoinParent() const { return *freeBonusActive; }
    std::function<void()> CollectAction();
    void SetupStoreBonusCollect();

    Engine::TimeSpan RemainingTime() const;
    bool CollectReady() const { return RemainingTime() <= Engine::TimeSpan(0); }

private:
    void OnCollect();
    void CollectCoins();
    void SetDebug();
    void DisplayStoreBonus();
    Engine::Routine Recharge();
    void UpdateDisplay();

    std::shared_ptr<RetrievalIdentifier> topBarControllerRetrievalIdentifier;
    Engine::Ref<Engine::SceneObject> freeBonusActive, freeBonusInactive;
    bool debug = false;  // for authors: uses the time below instead of the backend's
    int debugHours = 0, debugMinutes = 0, debugSeconds = 0;
    AUTHORED(BonusCollect, topBarControllerRetrievalIdentifier, freeBonusActive, freeBonusInactive, debug,
             debugHours, debugMinutes, debugSeconds)

    Engine::Ref<Engine::Button> collectButton;
    Engine::Ref<Engine::Label> buttonLabel;
    Engine::Instant NextCollectTime, debugTime;
    Engine::RoutineHandle _recharge;
    bool _isCollecting = false;
};

}  // namespace Slots
