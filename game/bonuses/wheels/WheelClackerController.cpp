#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"

namespace Slots {

// The pointer of a wheel. It hangs on a spring, and each peg that passes flicks it. While the wheel is fast,
// the pointer's animator makes it flutter instead.
class WheelClackerController : public Engine::Component {
public:
    void StartWheelSpin() { SetFluttering(true); }
    void StopWheelSpin() { SetFluttering(false); }

    void OnEnabled() override { _peg = PegAtPointer(); }
    void OnFrame() override;

private:
    void SetFluttering(bool flutters);
    int PegAtPointer() const { return int(std::floor(_wheel->place.turn * float(_pegs) / 360 + 0.5f)); }

    Engine::Ref<Engine::SceneObject> _wheel;
    int _pegs = 12;  // one between every two wedges
    // An animator on the same object, which is enabled only while the wheel is fast.
    Engine::OptionalRef<Engine::Animator> _spinningAnimation;
    std::string _tickSound;
    AUTHORED(WheelClackerController, _wheel, _pegs, _spinningAnimation, _tickSound, StartWheelSpin,
             StopWheelSpin)

    int _peg = 0;
    float _flick = 0, _sinceFlick = 1;  // in degrees and seconds
};
using Engine::Component;
DESCRIBED(WheelClackerController, Component);

void WheelClackerController::SetFluttering(bool flutters) {
    if (_spinningAnimation) _spinningAnimation->SetEnabled(flutters);
}

void WheelClackerController::OnFrame() {
    constexpr float kFlick = 24, kDamping = 9, kSwing = 26, kShortestTick = 0.04f;
    _sinceFlick += Engine::Time().delta;
    const int before = std::exchange(_peg, PegAtPointer());
    const int passed = std::remainder(_peg - before, _pegs);  // the wheel's angle may jump by a whole turn
    if (passed != 0 && _sinceFlick > kShortestTick) {
        _flick = passed < 0 ? kFlick : -kFlick;
        _sinceFlick = 0;
        AudioManager::Instance()->TriggerOneShot(_tickSound);
    }
    if (_spinningAnimation && _spinningAnimation->IsEnabled()) return;
    Host().SetTurn(_flick * std::exp(-kDamping * _sinceFlick) * std::cos(kSwing * _sinceFlick));
}

}  // namespace Slots
