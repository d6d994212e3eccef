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

// A wheel that is spun once. Its animator starts and ends the spin, each with a whole number of turns. In
// between the code turns the wheel evenly until the winner is known, and then on until the winner will stop
// at the top.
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

    std::vector<Engine::Ref<Engine::Label>> ValueText;  // the labels of the wedges, clockwise from the top
    std::vector<Engine::Ref<Engine::Image>> Icons;
    Engine::Ref<Engine::SceneObject> SpinningContainer;
    Engine::Ref<Engine::Animator> WheelAnimator, BackgroundAnimator;
    float RotationsPerSecond = 0.5f;  // despite its name, the seconds that one rotation takes
    int MiddleMinRotations = 1, MiddleMaxRotations = 3;  // the second number is exclusive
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
