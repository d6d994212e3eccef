#pragma once

#include <optional>

#include "engine/object/Routine.h"
#include "game/retention/daily_wheel/DailySpinManager.h"

namespace Engine {
class Animator;
class Button;
class Image;
class Label;
struct StateInfo;
}  // namespace Engine

namespace Slots {

// A wheel that is spun once. Its animator winds it up and lets it run out, each by whole turns; in between
// the code turns it at an even pace until the winner is known, and then by what brings that to the top.
class DailySpinWheelController : public Engine::Component {
public:
    void Load(std::shared_ptr<DailySpinData> data, DailySpinManager& manager,
              std::function<void()> startedSpin, DailySpinManager::WedgePicked finishedSpin);
    void Spin();
    bool IsPremium() const;

    Engine::Ref<Engine::Button> SpinButton;

    void OnCreated() override;

private:
    void OnWheelState(const Engine::StateInfo& state);
    Engine::Routine TurnToWinner();
    Engine::Routine TurnBy(float degrees);
    PayoutClassificationType Classify(std::int64_t value) const;

    std::vector<Engine::Ref<Engine::Label>> ValueText;  // of the wedges, clockwise from the top
    std::vector<Engine::Ref<Engine::Image>> Icons;
    Engine::Ref<Engine::SceneObject> SpinningContainer;
    Engine::Ref<Engine::Animator> WheelAnimator, BackgroundAnimator;
    float RotationsPerSecond = 0.5f;                     // in truth the seconds that one takes
    int MiddleMinRotations = 1, MiddleMaxRotations = 3;  // fewer than the second
    AUTHORED(DailySpinWheelController, SpinButton, ValueText, Icons, SpinningContainer, WheelAnimator,
             BackgroundAnimator, RotationsPerSecond, MiddleMinRotations, MiddleMaxRotations)

    std::shared_ptr<DailySpinData> _data;
    Engine::Ref<DailySpinManager> _manager;
    std::function<void()> _startedSpin;
    DailySpinManager::WedgePicked _finishedSpin;
    std::optional<DailySpinWedge> _target;
    bool _isSpinning = false;
};

}  // namespace Slots
