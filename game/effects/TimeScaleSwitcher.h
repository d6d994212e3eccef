#pragma once

#include <boost/describe/enum.hpp>

#include "engine/object/OfThisRun.h"
#include "engine/scene/Component.h"

namespace Slots {

enum class SpeedSwitchType { NONE, SET_TO_CACHED, SET_TO_DEFAULT };
BOOST_DESCRIBE_ENUM(SpeedSwitchType, NONE, SET_TO_CACHED, SET_TO_DEFAULT)

enum class TimeScaleSwitchLocation { LOBBY, GAME, BOTH };
BOOST_DESCRIBE_ENUM(TimeScaleSwitchLocation, LOBBY, GAME, BOTH)

// Players can let their machines run faster. Objects that must not run faster, such as dialogs, carry this
// component. It switches to the normal speed while they are shown.
class TimeScaleSwitcher : public Engine::Component {
public:
    // The speed that the player has chosen; 0 if none was chosen.
    static void SetCachedTimeScale(float argTimeScale) { _cachedTimeScale = argTimeScale; }
    static float GetCachedTimeScale() { return _cachedTimeScale; }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    bool CanSwitchTimeScale() const;
    void SwitchSpeed(SpeedSwitchType argSpeedSwitchType) const;

    static inline auto& _cachedTimeScale = Engine::OfThisRun<float>();

    SpeedSwitchType _onEnableSwitchType = SpeedSwitchType::NONE;
    SpeedSwitchType _onDisableSwitchType = SpeedSwitchType::NONE;
    // The component only works in this place.
    TimeScaleSwitchLocation _switchLocation = TimeScaleSwitchLocation::LOBBY;

    AUTHORED(TimeScaleSwitcher, _onEnableSwitchType, _onDisableSwitchType, _switchLocation)
};

}  // namespace Slots
