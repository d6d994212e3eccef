#pragma once

#include <deque>

#include "engine/render/LineRenderer.h"

namespace Engine {

// A line through the last places of its object. The line begins at the object, and is cleared when it is
// switched on.
class TrailRenderer : public LineRenderer {
public:
    void Clear();  // called after a jump of the object

    void OnEnabled() override { Clear(); }
    void OnLateFrame() override;

private:
    struct Trace {
        Vector at;
        double when;
    };

    float _time = 0.5f;         // in seconds, how long a place is kept
    float _minDistance = 4;     // between two places
    std::deque<Trace> _traces;  // beginning with the latest

    AUTHORED(TrailRenderer, _time, _minDistance, Clear)
};

}  // namespace Engine
