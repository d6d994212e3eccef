#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Slots {

// What a spin has won rises over the reels and fades away.
class ResultsTextController : public Engine::Component {
public:
    void ShowSpinResultsText(const std::string& /*newText*/) {}
    void ShowResultsTextColor(bool /*pointsMode*/) {}
};

}  // namespace Slots
