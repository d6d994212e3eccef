/*
 * Plays one layer of a controller: it advances the time in the current state, calls events and
 * behaviours, takes transitions and turns curves into property values. Step does this once a
 * frame, in that order. The first layer writes its values in PoseBase, and higher ones lay theirs
 * over them in Cover, through the properties that all layers share in AnimatorRun. Events and
 * behaviours may enter another state in the middle of this. So Step, Announce, Advance and
 * CallEvents compare _entries with a copy taken earlier, and stop if it differs.
 */
#include "engine/animation/AnimatorLayer.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorRun.h"
#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "engine/object/Value.h"

namespace Engine {

AnimatorLayer::AnimatorLayer(AnimatorRun& run, const AnimatorController::Layer& authored, int index)
    : weight(authored.weight),
      behaviours(authored.states.size()),
      _run(&run),
      _authored(&authored),
      _index(index),
      _clips(authored.states.size()) {}

StateInfo AnimatorLayer::Info() const {
    const auto& state = State();
    const float speed = SpeedFactor();
    // The length is given in seconds at the present speed: length 2 at speed 4 gives 0.5. At speed
    // 0 it stays undivided. A state without length counts as finished, at 1.
    return {state.nameHash,
            state.fullPathHash,
            state.length > 0 ? float(_time / state.length) : 1,
            speed > 0 ? state.length / speed : state.length,
            state.loop,
            _index};
}

float AnimatorLayer::SpeedFactor() const {
    const auto& state = State();
    const float own = state.speedParameter < 0 ? 1 : _run->values[std::size_t(state.speedParameter)];
    // A negative product counts as 0, so a speed can stop the state but not run it backwards.
    return std::max(0.f, state.speed * own * _run->animator.Speed());
}

// ---- Changing the state ----

void AnimatorLayer::Begin() {
    // With both cleared, Enter has no state to leave, and no behaviour hears of an exit from an
    // earlier run.
    _left.reset();
    _isAnnounced = false;
    Enter(0);
}

void AnimatorLayer::Enter(std::size_t state, float normalizedTime, float blend) {
    // Only a state that was announced is told of its exit. If A was announced, and B and C are
    // entered before the next Announce, _left keeps A, and B hears nothing at all. Info() has to
    // be taken before _state and _time change.
    if (std::exchange(_isAnnounced, false)) _left = {_state, Info()};
    ++_entries;
    _enteredIn = Time().number;
    _state = state;
    _time = double(normalizedTime) * State().length;
    Bind(state);

    _blend = blend, _blended = 0;
    _before.clear();
    if (blend > 0)
        for (const Track& track : _clips[state].tracks) {
            AnimatorRun::Property& property = _run->properties[track.property];
            // A blend of the first layer starts from its own value. Under a cover that is base,
            // because own holds the mixed one. Tracks of choices don't blend, and get an entry
            // only to keep the indexes of _before and the tracks equal.
            const bool isBeneath = _index == 0 && property.isCovered;
            _before.push_back(isBeneath || track.firstChoice > 0 ? property.base : property.own.Get());
        }

    if (_index == 0) PoseBase();
    if (_run->layers.size() > 1) _run->CoverWithLayers();
}

// Tells the behaviours of the last state that it was left, then those of the new one that it was entered.
void AnimatorLayer::Announce() {
    const std::uint64_t entry = _entries;
    if (const auto left = std::exchange(_left, std::nullopt))
        Tell(left->state, &StateBehaviour::OnStateExit, left->info);
    if (_entries != entry || !_run->isPlaying) return;
    _isAnnounced = true;
    Tell(_state, &StateBehaviour::OnStateEnter, Info());
    // CallEvents leaves out the start of its range. Starting a hair earlier includes an event at
    // exactly the entry time, such as 0.
    if (_entries == entry && _run->isPlaying) CallEvents(std::nextafter(_time, -1.), _time);
}

void AnimatorLayer::Tell(std::size_t state, void (StateBehaviour::*hook)(Animator&, const StateInfo&),
                         const StateInfo& info) {
    _run->MakeBehaviours();
    // An exception ends only the call of this one behaviour; those after it still hear the hook.
    for (const auto& behaviour : behaviours[state]) try {
            (behaviour.get()->*hook)(_run->animator, info);
        } catch (...) {
            LogCurrentException(_run->host.Path() + ": a behaviour of \"" + _authored->states[state].name +
                                "\"");
        }
}

// ---- A frame ----

bool AnimatorLayer::Step(float seconds) {
    const std::uint64_t entry = _entries;
    const auto hasMovedOn = [&] { return _entries != entry || !_run->isPlaying; };

    if (!_isAnnounced) Announce();
    if (hasMovedOn()) return true;
    const double before = _time;
    bool updates = false;
    // A state entered in this frame keeps its starting time until the next one.
    if (_enteredIn != Time().number) updates = Advance(seconds);
    if (hasMovedOn()) return true;

    const auto* transition = FindTransition(before);
    if (!transition) return updates || !IsStill();
    // Triggers are used up before Announce, so that one which a behaviour sets again there is not
    // lost.
    for (const auto& condition : transition->conditions)
        if (_run->controller->parameters[condition.parameter].isTrigger)
            _run->values[condition.parameter] = 0;
    Enter(transition->to, 0, transition->blend);
    Announce();
    return true;
}

bool AnimatorLayer::Advance(float seconds) {
    const std::uint64_t entry = _entries;
    const double before = _time;
    _time += double(seconds) * SpeedFactor();
    // The blend runs in plain seconds, whatever the speed of the state.
    _blended += seconds;
    // Added frame times may stop a hair short of the length. IsOpen and IsStill compare with the
    // exact length, and would see the end a frame late.
    if (std::abs(_time - State().length) < kTimeRounding) _time = State().length;
    if (_index == 0) PoseBase();

    CallEvents(before, _time);
    bool updates = false;
    if (_entries != entry || !_run->isPlaying) return updates;
    for (const auto& behaviour : behaviours[_state]) updates |= behaviour->_updates;
    if (updates) Tell(_state, &StateBehaviour::OnStateUpdate, Info());
    return updates;
}

// Calls each event once in each pass of a looping clip, even if a long frame holds several passes.
void AnimatorLayer::CallEvents(double after, double until) {
    const auto& state = State();
    const std::uint64_t entry = _entries;
    // Starts in the pass that holds `after`. With length 2, an event at 0.5 and the range from 1.9
    // to 4.6, pass 0 gives 0.5, which is over, passes 1 and 2 call it at 2.5 and 4.5, and pass 3
    // starts at 6, beyond the range.
    double pass = IsLooping() ? std::max(0., std::floor(after / state.length)) : 0;
    for (; pass * state.length <= until; ++pass) {
        for (std::size_t i = 0; i < state.events.size(); ++i) {
            const double at = pass * state.length + state.events[i].time;
            if (at <= after || at > until) continue;
            _clips[_state].events[i]();
            if (_entries != entry || !_run->isPlaying) return;
        }
        if (!IsLooping() || state.events.empty()) return;
    }
}

const AnimatorController::Transition* AnimatorLayer::FindTransition(double before) const {
    const auto hasTrigger = [&](const AnimatorController::Transition& transition) {
        return std::ranges::any_of(transition.conditions, [&](const auto& condition) {
            return _run->controller->parameters[condition.parameter].isTrigger;
        });
    };
    // A transition from any state may enter the current one again only by a trigger. A lasting condition
    // would do so in every frame.
    for (const auto& transition : _authored->fromAny)
        if ((transition.to != _state || hasTrigger(transition)) && IsOpen(transition, before))
            return &transition;
    for (const auto& transition : State().transitions)
        if (IsOpen(transition, before)) return &transition;
    return nullptr;
}

bool AnimatorLayer::IsOpen(const AnimatorController::Transition& transition, double before) const {
    const auto& state = State();
    // A transition that depends on time can't open in the frame of the entry, even if the state
    // was entered at a later point than it asks for.
    if ((transition.atEnd || transition.after > 0) && _enteredIn == Time().number) return false;
    if (_time < transition.after) return false;
    // In a loop, the end is the frame in which a new pass begins. With length 2, a step from 1.9
    // to 2.1 opens the transition, and one from 2.1 to 2.3 doesn't.
    if (transition.atEnd && IsLooping() &&
        std::floor(_time / state.length) == std::floor(before / state.length))
        return false;
    if (transition.atEnd && _time < state.length) return false;
    return std::ranges::all_of(transition.conditions, [&](const auto& c) { return c.Holds(_run->values); });
}

// True if nothing moves any more, and no transition waits for its time.
bool AnimatorLayer::IsStill() const {
    const auto isPast = [&](const AnimatorController::Transition& t) { return _time >= t.after; };
    // Transitions whose time is past wait only for their conditions, and those change only when
    // something is set.
    return _enteredIn != Time().number && !IsLooping() && _time >= State().length && !IsBlending() &&
           std::ranges::all_of(State().transitions, isPast) &&
           std::ranges::all_of(_authored->fromAny, isPast);
}

// ---- What the clips move ----

void AnimatorLayer::Bind(std::size_t state) {
    Clip& clip = _clips[state];
    // Marked before the work, so a track that fails is reported once and not tried again at each
    // entry.
    if (std::exchange(clip.isBound, true)) return;
    const auto& authored = _authored->states[state];
    for (const AnimatorController::Track& track : authored.clip) try {
            BindTrack(clip, track);
        } catch (const std::exception& e) {
            _run->Report(authored.name + ".clip." + (track.object.empty() ? "" : track.object + "/") +
                         track.property + ": " + e.what());
        }
    // An event that can't be read keeps its place, because CallEvents uses the same index for the
    // authored events and these.
    clip.events.resize(authored.events.size());
    for (std::size_t i = 0; i < authored.events.size(); ++i) try {
            Reading reading{&_run->host};
            Value<Event<>>::Read(clip.events[i], *authored.events[i].calls, reading);
        } catch (const std::exception& e) {
            _run->Report(authored.name + ".events: " + e.what());
        }
}

void AnimatorLayer::BindTrack(Clip& clip, const AnimatorController::Track& track) {
    SceneObject* object = &*_run->root;
    const auto isBelow = [&](Object& found) -> Object* {
        auto* below = dynamic_cast<SceneObject*>(&found);
        return below && below->IsBelow(*_run->root) ? below : nullptr;
    };
    if (!track.object.empty())
        object = static_cast<SceneObject*>(Reading{object}.Find(track.object, isBelow));

    std::vector<AnimatedProperty> numbers = AnimatedProperty::Find(*object, track.property);
    const std::size_t given = track.curves.size();
    // A single curve may drive both numbers of a pair; std::min below then picks curve 0 for each.
    const bool isForBoth = given == 1 && numbers.size() == 2;
    if (given != numbers.size() && !isForBoth)
        throw std::runtime_error("it takes " + std::to_string(numbers.size()) + " numbers");
    if (numbers[0].IsChoice() == track.choices.empty())
        throw std::runtime_error("it takes another kind of value");
    for (std::size_t i = 0; i < numbers.size(); ++i) {
        const std::size_t property = _run->IndexOf(std::move(numbers[i]));
        // The choices of a track join those of the property, and its curve counts from 0 within
        // its own. With firstChoice 3, a curve value of 1 means choice 4.
        const float first =
            track.choices.empty() ? 0 : _run->properties[property].own.AddChoices(track.choices, _run->host);
        clip.tracks.push_back({property, &track.curves[std::min(i, given - 1)], first});
    }
}

float AnimatorLayer::ValueOf(std::size_t index) const {
    const Track& track = _clips[_state].tracks[index];
    const auto time = float(IsLooping() ? std::fmod(_time, State().length) : _time);
    const float value = track.firstChoice + track.curve->Evaluate(time);
    if (!IsBlending() || track.firstChoice > 0) return value;
    // From 10 to 20, after 0.1 of 0.4 seconds, this gives 12.5.
    return std::lerp(_before[index], value, _blended / _blend);
}

void AnimatorLayer::PoseBase() {
    for (std::size_t i = 0; i < _clips[_state].tracks.size(); ++i) {
        AnimatorRun::Property& property = _run->properties[_clips[_state].tracks[i].property];
        // Under a cover only base changes here; CoverWithLayers then sets the property itself.
        // Setting it here too would show the uncovered value in between.
        if (property.isCovered)
            property.base = ValueOf(i);
        else
            property.own.Set(ValueOf(i));
    }
}

void AnimatorLayer::Cover() {
    for (std::size_t i = 0; i < _clips[_state].tracks.size(); ++i) {
        const Track& track = _clips[_state].tracks[i];
        AnimatorRun::Property& property = _run->properties[track.property];
        // As long as nothing covers the property, own still holds the value beneath. Later it
        // holds the mixed one, which must not become the base.
        if (!property.isCovered && !property.cover) property.base = property.own.Get();
        const float beneath = property.cover.value_or(property.base);
        // Layers add up from below: base 10 under a value of 20 at weight 0.5 gives 15, and a
        // value of 35 at weight 0.2 above that gives 19. Choices can't be mixed, so they replace
        // what is beneath.
        property.cover = track.firstChoice > 0 ? ValueOf(i) : std::lerp(beneath, ValueOf(i), weight);
    }
}

}  // namespace Engine
