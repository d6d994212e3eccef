/*
 * Keeps dated places, newest first, drops those that have grown too old and rebuilds the line from
 * the object through the rest in each late frame.
 */
#include "engine/render/TrailRenderer.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(TrailRenderer, LineRenderer);

void TrailRenderer::Clear() {
    _traces.clear();
    SetPositions({});
}

void TrailRenderer::OnLateFrame() {
    const Vector here = Host().WorldPosition();
    const double now = Time().game;
    while (!_traces.empty() && now - _traces.back().when > _time) _traces.pop_back();
    // With a minimum of 4, a move of 3 adds no place.
    if (_traces.empty() || (here - _traces.front().at).Length() >= _minDistance)
        _traces.push_front({here, now});

    std::vector<Vector> points{here};
    for (const Trace& trace : _traces)
        if (trace.at != points.back()) points.push_back(trace.at);
    SetPositions(std::move(points));
}

}  // namespace Engine
