#pragma once

#include <optional>
#include <string>

#include "engine/animation/Curve.h"
#include "engine/render/Color.h"
#include "engine/scene/Component.h"

namespace Slots {

// What a spin has won rises over the reels and fades away.
class ResultsTextController : public Engine::Component {
public:
    void ShowSpinResultsText(const std::string& newText) { ShowSpinResultsText(newText, Duration); }
    void ShowSpinResultsText(const std::string& newText, float duration);  // seconds
    void ShowResultsTextColor(bool pointsMode);

private:
    void Prepare();
    Engine::Routine Rise(float duration);

    Engine::Color PointsColor;
    Engine::Curve ResultsTextCurve = Engine::Curve::Linear();  // of the rise; both from 0 to 1
    float Duration = 0;
    float HeightRatio = 1;  // it rises by so many times its own height
    bool DestroyOnCompletion = false;

    std::optional<Engine::Vector> _startingPosition;  // and colour: as they are authored
    Engine::Color _defaultColor;
    Engine::RoutineHandle _rise;

    AUTHORED(ResultsTextController, PointsColor, ResultsTextCurve, Duration, HeightRatio, DestroyOnCompletion)
};

}  // namespace Slots
