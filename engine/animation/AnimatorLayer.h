#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "engine/animation/AnimatorController.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/object/Event.h"

namespace Engine {

class AnimatorRun;

// A layer of the playing controller: its current state, how far that is, and the properties that its clip
// changes.
class AnimatorLayer {
public:
    AnimatorLayer(AnimatorRun& run, const AnimatorController::Layer& authored, int index);

    const AnimatorController::Layer& Authored() const { return *_authored; }
    const AnimatorController::State& State() const { return _authored->states[_state]; }
    StateInfo Info() const;
    bool IsBlending() const { return _blended < _blend; }

    void Begin();  // in its first state, as if it had never played
    void Enter(std::size_t state, float normalizedTime = 0, float blend = 0);
    bool Step(float seconds);  // false once nothing changes by itself any more

    void PoseBase();
    void Cover();  // lays its values over those of the layers below; for all layers but the first
    void Bind(std::size_t state);

    float weight = 1;
    std::vector<std::vector<std::unique_ptr<StateBehaviour>>> behaviours;  // of each state

private:
    struct Track {
        std::size_t property;
        const Curve* curve;
        float firstChoice;
    };
    struct Clip {  // bound when its state is first entered
        bool isBound = false;
        std::vector<Track> tracks;
        std::vector<Event<>> events;
    };
    struct Left {
        std::size_t state;
        StateInfo info;
    };

    void BindTrack(Clip& clip, const AnimatorController::Track& track);
    void Announce();
    void Tell(std::size_t state, void (StateBehaviour::*hook)(Animator&, const StateInfo&),
              const StateInfo& info);
    void CallEvents(double after, double until);
    bool Advance(float seconds);
    const AnimatorController::Transition* FindTransition(double before) const;
    bool IsOpen(const AnimatorController::Transition& transition, double before) const;
    bool IsStill() const;
    bool IsLooping() const { return State().loop && State().length > 0; }
    float SpeedFactor() const;
    float ValueOf(std::size_t track) const;

    AnimatorRun* _run;
    const AnimatorController::Layer* _authored;
    int _index;
    std::vector<Clip> _clips;  // of each state

    std::size_t _state = 0;
    double _time = 0;                // at the state's speed
    std::uint64_t _entries = 0;      // counts entered states, to notice that a listener has changed the state
    std::uint64_t _enteredIn = 0;    // the frame in which the state was entered
    bool _isAnnounced = false;       // the behaviours of the state know that it was entered
    std::optional<Left> _left;       // the last state, until its behaviours know that it was left
    float _blend = 0, _blended = 0;  // seconds
    std::vector<float> _before;      // the values from which the tracks of the new clip are blended
};

}  // namespace Engine
