/*
 * Simulates and draws the particles of a system. In a frame, `OnAnimate` fetches the object's
 * matrix and how far it moved, then `Step` moves the living, removes those past their lifetime and
 * lets `EmitDuring` work out the births, which `Add` carries out one by one. `Render` reads the
 * same `_particles`. Births hang on `_isPlaying`, so a stopped system still runs until its last
 * particle is gone.
 */
#include "engine/particles/ParticleSystem.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(ParticleSystem, RendererComponent);

namespace {

Vector Along(float degrees, float length) {
    const float angle = degrees * float(M_PI) / 180;
    return {std::cos(angle) * length, std::sin(angle) * length};
}

// Leaves out the shift of the matrix, because velocities and directions have no place.
Vector Turned(const Matrix& way, Vector v) { return {way.a * v.x + way.c * v.y, way.b * v.x + way.d * v.y}; }

template <class Do>
void ForAllBelow(const ParticleSystem& top, Do action) {
    for (ParticleSystem* system : top.Host().GetAllInChildren<ParticleSystem>()) action(*system);
}

}  // namespace

// ---- From outside ----

void ParticleSystem::Play() {
    ForAllBelow(*this, [](ParticleSystem& system) {
        system._isPaused = false;
        // A system paused in mid-stream still counts as emitting, so it resumes where it was.
        // `Start` would seed it anew and repeat the delay.
        if (!system.IsEmitting()) system.Start();
    });
}

void ParticleSystem::Pause() {
    ForAllBelow(*this, [](ParticleSystem& system) { system._isPaused = true; });
}

void ParticleSystem::Stop() {
    // Ends a pause as well, or `OnAnimate` would return early and the live particles would never
    // finish.
    ForAllBelow(*this, [](ParticleSystem& system) { system._isPlaying = system._isPaused = false; });
}

void ParticleSystem::Clear() {
    ForAllBelow(*this, [](ParticleSystem& system) { system._particles.clear(); });
}

bool ParticleSystem::IsAlive() const {
    bool isAlive = false;
    ForAllBelow(*this, [&](ParticleSystem& s) { isAlive |= s.IsEmitting() || !s._particles.empty(); });
    return isAlive;
}

void ParticleSystem::OnEnabled() {
    if (std::exchange(_isStandingStill, false) || !_playOnEnable) return;
    Start();
}

// Disabling the component hides the particles, which then stand still. Disabling its object ends them.
void ParticleSystem::OnDisabled() {
    _isStandingStill = Host().IsActiveInHierarchy();
    if (_isStandingStill) return;
    _isPlaying = _isPaused = false;
    _particles.clear();
}

// ---- A frame ----

void ParticleSystem::Start() {
    _random.seed(std::uint32_t(Random()()));
    // Time below 0 is the delay; `EmitDuring` owes no particles for it.
    _time = -_delay;
    _owed = 0;
    _isPlaying = _isNew = true;
}

void ParticleSystem::OnAnimate(float seconds) {
    if (_isPaused || (!_isPlaying && _particles.empty())) return;
    _way = Host().Area().toWorld;
    // In the first frame, because the object gets its place only after it was made.
    if (std::exchange(_isNew, false)) {
        _moved = {};
        constexpr float kStep = 1 / 30.f;
        // Plays one duration in advance, about 150 steps for 5 seconds. `_moved` is zero here, so
        // births are not strewn along a path.
        if (_prewarm && _loop)
            for (float passed = 0; passed < _duration; passed += kStep) Step(kStep);
    } else {
        _moved = Vector{_way.x, _way.y} - _lastPlace;
    }
    _lastPlace = {_way.x, _way.y};
    Step(seconds);
}

void ParticleSystem::Step(float seconds) {
    // Particles that live in the object's space need the world's down in that space: if the object
    // is turned by 90 degrees, it is (-1, 0). Dividing by the length keeps the object's scale out
    // of the strength of gravity.
    const Vector down = _inWorld ? Vector{0, -1} : Turned(_way.Inverse(), {0, -1});
    const float length = down.Length();
    _fall = length > 0 ? down * (_gravity / length) : Vector();
    std::erase_if(_particles, [&](Particle& particle) {
        Move(particle, seconds);
        return particle.age >= particle.lifetime;
    });
    // Births come after the movement, because `Add` moves each newborn by its own share of the
    // frame.
    if (_isPlaying && seconds > 0) EmitDuring(seconds);
}

void ParticleSystem::Move(Particle& particle, float seconds) const {
    const Vector before = particle.velocity;
    particle.velocity += _fall * seconds;
    // An exponential gives the same loss for one long step as for two halves. With a drag of 1,
    // about 37% of the speed is left after a second.
    if (_drag > 0) particle.velocity = particle.velocity * std::exp(-_drag * seconds);
    // The mean of old and new velocity is exact under a steady fall: from rest, a fall of 10 gives
    // 5 units after a second, in one step or in two.
    particle.position += (before + particle.velocity) * (seconds / 2);
    particle.turn += particle.spin * seconds;
    particle.age += seconds;
}

// ---- Birth ----

void ParticleSystem::EmitDuring(float seconds) {
    // The least duration keeps the loop below advancing; with 0, `part` would stay 0. `frame`
    // keeps the whole length while `seconds` is counted down.
    const float duration = std::max(_duration, 0.01f), frame = seconds;
    while (seconds > 0) {
        // Cuts the frame where a cycle ends: at 4.9 of 5 seconds, a frame of 0.3 becomes parts of
        // 0.1 and 0.2.
        const float from = _time, part = std::min(seconds, duration - from);
        _time += part;
        seconds -= part;
        if (_emits) {
            _owed += _rate * std::max(0.f, _time - std::max(from, 0.f));
            // Bounds the loop below after a long frame or with a very high rate.
            _owed = std::min(_owed, float(_maxParticles));
            // At a rate of 10 with 2.5 owed at the frame's end, two are born 0.15 and 0.05 seconds
            // before it, and 0.5 is carried over. With a rate of 0 less than 1 is owed, so the
            // division is not reached.
            for (; _owed >= 1; --_owed) Add(seconds + (_owed - 1) / _rate, frame);
            for (const ParticleBurst& burst : _bursts)
                for (int count = CountBetween(burst, from, _time); count > 0; --count) Add(seconds, frame);
        }
        if (_time < duration) return;
        // A new cycle begins at 0 and not at `-_delay`, so the delay comes only once per start.
        _time = 0;
        if (!_loop) _isPlaying = false;
        if (!_loop) return;
    }
}

// Counts bursts from `from` up to but not including `to`, so one on the border of two frames fires
// once. With time 0, interval 0.5 and 3 cycles, 0.4 to 1.1 holds those at 0.5 and 1.0.
int ParticleSystem::CountBetween(const ParticleBurst& burst, float from, float to) {
    const float interval = std::max(burst.interval, 0.001f);
    int count = 0;
    // Begins at the last cycle not after `from` instead of at the first, so a long run costs no
    // more. Without a limit of cycles, `to` ends the loop.
    for (int i = std::max(0, int((from - burst.time) / interval)); burst.cycles <= 0 || i < burst.cycles;
         ++i) {
        const float at = burst.time + float(i) * interval;
        if (at >= to) break;
        if (at >= from) count += int(std::lround(Draw(burst.count)));
    }
    return std::min(count, _maxParticles);
}

// A system that has only bursts ends with the last one, so that it can be played again.
bool ParticleSystem::HasMoreToCome() const {
    // `>=` fits `CountBetween`, where a burst exactly at `_time` is still to come.
    return _rate > 0 || std::ranges::any_of(_bursts, [&](const ParticleBurst& burst) {
               return burst.cycles <= 0 || burst.time + float(burst.cycles - 1) * burst.interval >= _time;
           });
}

// Fetches the matrix itself, as it may be called before the first frame. The frame of 1 only keeps
// `Add` from dividing by 0.
void ParticleSystem::Emit(int count) {
    _way = Host().Area().toWorld;
    while (count-- > 0) Add(0, 1);
}

// `late` is how long before the end of the frame the particle was born. A stream has no gaps by it, however
// long the frames are.
void ParticleSystem::Add(float late, float frame) {
    // When the system is full, the new particle is dropped and no old one makes room.
    if (int(_particles.size()) >= _maxParticles) return;
    Particle particle;
    float direction = _direction + Draw({-_spread, _spread});
    if (_shape == ParticleShape::Box) {
        particle.position = {Draw({-_box.x / 2, _box.x / 2}), Draw({-_box.y / 2, _box.y / 2})};
    } else if (_shape == ParticleShape::Circle) {
        const float angle = Draw({0, 360});
        // The root spreads the particles evenly over the area. Without it, half of them would lie
        // within half the radius, which is a quarter of the circle.
        particle.position = Along(angle, _radius * std::sqrt(Draw({0, 1})));
        // With a full spread they fly straight outwards from the centre.
        if (_spread >= 180) direction = angle;
    } else if (_shape == ParticleShape::Line) {
        particle.position = DrawFromLine();
    }
    particle.velocity = Along(direction, Draw(_speed));
    particle.lifetime = Draw(_lifetime);
    particle.size = Draw(_size) * _sizeFactor;
    particle.turn = Draw(_turn);
    particle.spin = Draw(_spin);
    particle.choice = std::uint32_t(_random());
    // Must follow `choice`, which decides the picture whose width is taken.
    if (const Picture* picture = PictureOf(particle); picture && particle.size <= 0)
        particle.size = picture->Size().x * _sizeFactor;
    particle.color = _colors.empty() ? Color() : _colors[_random() % _colors.size()];
    if (_inWorld) {
        // Puts the birth where the object was then: if it moved 30 units and the particle is half
        // a frame old, 15 units back.
        particle.position = _way(particle.position) - _moved * (late / frame);
        particle.velocity = Turned(_way, particle.velocity);
        particle.size *= std::hypot(_way.a, _way.b);
    }
    Move(particle, late);
    _particles.push_back(particle);
}

// Draws a distance along the whole line, so long pieces get more particles. With pieces of 30 and
// 10, a distance of 35 lies in the middle of the second.
Vector ParticleSystem::DrawFromLine() {
    float length = 0;
    for (std::size_t i = 1; i < _line.size(); ++i) length += (_line[i] - _line[i - 1]).Length();
    float at = Draw({0, length});
    for (std::size_t i = 1; i < _line.size(); ++i) {
        const float piece = (_line[i] - _line[i - 1]).Length();
        if (at <= piece && piece > 0) return Lerp(_line[i - 1], _line[i], at / piece);
        at -= piece;
    }
    // Reached by a line of one point or without length, or when rounding leaves a rest after the
    // last piece.
    return _line.empty() ? Vector() : _line.back();
}

float ParticleSystem::Draw(Range range) {
    if (range.least == range.most) return range.least;
    constexpr auto kSteps = float(std::minstd_rand::max() - std::minstd_rand::min());
    // Dividing by the full span of the generator makes both ends of the range possible.
    return std::lerp(range.least, range.most, float(_random() - std::minstd_rand::min()) / kSteps);
}

// ---- Drawing ----

const Picture* ParticleSystem::PictureOf(const Particle& particle) const {
    if (_pictures.empty()) return nullptr;
    // With 4 pictures, a choice of 6, an age of 0.5 and a frame rate of 10, the index is 11 and
    // the picture number 3.
    const std::size_t index = particle.choice + std::size_t(std::max(0.f, particle.age * _frameRate));
    return _pictures[index % _pictures.size()].get();
}

void ParticleSystem::Render(const Painter& painter) {
    if (_particles.empty()) return;
    Painter space = painter;
    // The inverse cancels the object's matrix, since these particles already have world positions.
    if (_inWorld) space.area.toWorld = painter.area.toWorld * Host().Area().toWorld.Inverse();
    for (const Particle& particle : _particles) {
        const Picture* picture = PictureOf(particle);
        if (!picture) continue;
        const float life = particle.age / particle.lifetime;
        const float width = particle.size * (_sizeOverLife.KeyCount() ? _sizeOverLife.Evaluate(life) : 1);
        // Half the size, with the picture's proportions: 40 by 20 at a width of 60 gives (30, 15).
        const Vector corner = picture->Size() * (width / picture->Size().x / 2);
        const Color color = _colorOverLife.IsWhite()
                                ? particle.color
                                : Multiplied(particle.color, _colorOverLife.Evaluate(life));

        Matrix place{1, 0, 0, 1, particle.position.x, particle.position.y};
        if (particle.turn != 0) {
            const Vector axis = Along(particle.turn, 1);
            place.a = place.d = axis.x, place.b = axis.y, place.c = -axis.y;
        }
        space.Quad(picture->GetPart(), place, corner * -1, corner, color);
    }
}

}  // namespace Engine
