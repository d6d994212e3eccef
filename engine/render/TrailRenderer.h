#pragma once

#include <deque>

#include "engine/render/LineRenderer.h"

namespace Engine {

// A line through the places where its object has lately been. It starts at the object, and is cleared
// whenever it is switched on.
class TrailRenderer : public LineRenderer {
public:
    float Duration() const { return _time; }
    void SetDuration(float seconds) { _time = seconds; }
    void Clear();  // after a jump that shall leave no trace

    void OnEnabled() override { Clear(); }
    void OnLateFrame() override;

private:
    struct Trace {
        Vector at;
        double when;
    };

    float _time = 0.5f;         // how long a place is remembered
    float _minDistance = 4;     // between two of them
    std::deque<Trace> _traces;  // the latest first

    AUTHORED(TrailRenderer, _time, _minDistance, Clear)
};

}  // namespace Engine
