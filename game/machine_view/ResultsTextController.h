#pragma once

#include <optional>
#include <string>

#include "engine/animation/Curve.h"
#include "engine/render/Color.h"
#include "engine/scene/Component.h"

namespace Slots {

// Shows the win of a spin as a text that rises over the reels and fades out.
class ResultsTextController : public Engine::Component {
public:
    void ShowSpinResultsText(const std::string& newText) { ShowSpinResultsText(newText, Duration); }
    void ShowSpinResultsText(const std::string& newText, float duration);  // in seconds
    void ShowResultsTextColor(bool pointsMode);

private:
    void Prepare();
    Engine::Routine Rise(float duration);

    Engine::Color PointsColor;
    Engine::Curve ResultsTextCurve = Engine::Curve::Linear();  // movement of the text; both axes from 0 to 1
    float Duration = 0;
    float HeightRatio = 1;  // how far the text rises, in multiples of its height
    bool DestroyOnCompletion = false;

    std::optional<Engine::Vector> _startingPosition;  // position and colour as authored
    Engine::Color _defaultColor;
    Engine::RoutineHandle _rise;

    AUTHORED(ResultsTextController, PointsColor, ResultsTextCurve, Duration, HeightRatio, DestroyOnCompletion)
};

}  // namespace Slots
