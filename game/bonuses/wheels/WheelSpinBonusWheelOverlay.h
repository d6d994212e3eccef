#pragma once

#include <functional>
#include <vector>

#include "engine/animation/Curve.h"
#include "game/ui/dialogs/BaseOverlay.h"

namespace Engine {
class Button;
}

namespace Slots {

class SlotGame;

// Names the prize that a wedge of the wheel shows. `NONE` marks the wedge of the jackpots.
class WheelSpinBonusPrizeMinorMajor : public Engine::Component {
public:
    enum class PrizeType {
        Spin100,
        Spins25,
        Spins15,
        Spins12,
        Spins10,
        Spins8,
        Bet_5x,
        Bet_20x,
        Bet_50x,
        Bet_100x,
        NONE
    };
    BOOST_DESCRIBE_NESTED_ENUM(PrizeType, Spin100, Spins25, Spins15, Spins12, Spins10, Spins8, Bet_5x,
                               Bet_20x, Bet_50x, Bet_100x, NONE)

    PrizeType prizeType = PrizeType::NONE;
    AUTHORED(WheelSpinBonusPrizeMinorMajor, prizeType)
};

// The same for a wheel with a wedge for each jackpot. Only a note for authors: the code does not read it.
class WheelSpinBonusPrizeGrand : public Engine::Component {
public:
    enum class GrandPrizeType {
        GrandJackpot,
        MajorJackpot,
        MinorJackpot,
        Spins25,
        Spins15,
        Spins12,
        Spins10,
        Spins8,
        Bet_5x,
        Bet_20x
    };
    BOOST_DESCRIBE_NESTED_ENUM(GrandPrizeType, GrandJackpot, MajorJackpot, MinorJackpot, Spins25, Spins15,
                               Spins12, Spins10, Spins8, Bet_5x, Bet_20x)

    GrandPrizeType prizeType = GrandPrizeType::GrandJackpot;
    AUTHORED(WheelSpinBonusPrizeGrand, prizeType)
};

// The wheel on the screen. The player starts it, and it stops on a wedge with the prize that `ShowBonusWheel`
// was given. It is a flat disc, so only the z axis of its vectors counts.
class WheelSpinBonusWheelOverlay : public BaseOverlay {
public:
    void Initialize(SlotGame& slotGame, std::function<void()> argOnWheelStopped,
                    std::function<void()> argCloseCallback);
    // Its object has to be active. The tier chooses among the faces of the wheel.
    void ShowBonusWheel(int argJackpotTier, int argPrizeIndex);
    void JackpotOverlay(bool enable);

    void CheckContent() override;

private:
    Engine::Routine WaitForIntro();
    void OnSpinPressed();
    Engine::Routine SpinBonusWheel();
    float StopAngle() const;

    Engine::OptionalRef<Engine::SceneObject> JackpotObject;
    // What the wheel shows for each tier of bets.
    std::vector<Engine::Ref<Engine::SceneObject>> _faces;
    // The wedges of all faces, in their order around the wheel.
    std::vector<Engine::Ref<WheelSpinBonusPrizeMinorMajor>> minorMajorPrizeList;
    Engine::Ref<Engine::Button> _spinButton;
    Engine::Ref<Engine::SceneObject> _parentSpinButton, MinorMajorWheelObject;
    // The spin button appears after each of these animators has played "Walk".
    std::vector<Engine::Ref<Engine::Animator>> _animatorsToWaitFor;
    float _spinStartDelay = 0, _maxAllowedSpinTime = 3;  // in seconds, like the next two
    float _dismissTime = 3, _jackpotCelebrationWaitTime = 3;
    float _spinRate = 360;          // degrees a second
    Engine::Curve _spoolUpCurve;    // by the seconds since the start
    Engine::Curve _spoolDownCurve;  // by the seconds that are left at the full rate
    Engine::Vector3 _rotationDirectionScaler{0, 0, -1}, _rotationOffset;
    Engine::Event<> _onStopped;
    AUTHORED(WheelSpinBonusWheelOverlay, JackpotObject, _faces, minorMajorPrizeList, _spinButton,
             _parentSpinButton, MinorMajorWheelObject, _animatorsToWaitFor, _spinStartDelay,
             _maxAllowedSpinTime, _dismissTime, _jackpotCelebrationWaitTime, _spinRate, _spoolUpCurve,
             _spoolDownCurve, _rotationDirectionScaler, _rotationOffset, _onStopped)

    std::string _machineName;
    std::function<void()> _onWheelStopped, _closeCallback;
    int _prizeIndex = 0;
};

}  // namespace Slots
