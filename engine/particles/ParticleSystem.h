#pragma once

#include <random>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/animation/Gradient.h"
#include "engine/particles/Particle.h"
#include "engine/render/RendererComponent.h"

namespace Engine {

// Sparks, coins and confetti: many small pictures that are born at its object, fly and fade.
//
//     "ParticleSystem": {"pictures": "coin", "loop": false, "bursts": {"count": 40}, "gravity": 1200,
//                        "direction": 90, "spread": 25, "speed": [500, 900], "spin": [-300, 300],
//                        "lifetime": [1, 1.6], "size": [24, 40],
//                        "colorOverLife": [[0.8, "#ffffff"], [1, "#ffffff00"]]}
//
// An effect often has several systems, one below the other. `Play`, `Stop` and `Clear` reach those below,
// too.
class ParticleSystem : public RendererComponent {
public:
    void Play();  // does nothing while the system still emits
    void Pause();
    void Stop();           // emits no more; live particles finish
    void Clear();          // live particles vanish at once
    void Emit(int count);  // at once, and only of this system

    bool IsEmitting() const { return _isPlaying && _emits && (_loop || HasMoreToCome()); }
    bool IsAlive() const;  // this system or one below it emits or has live particles

    // ---- The live particles, to be read and changed in place ----

    std::size_t ParticleCount() const { return _particles.size(); }
    std::vector<Particle>& Particles() { return _particles; }

    // ---- What code changes of the authored settings ----

    float Duration() const { return _duration; }
    void SetLoop(bool loop) { _loop = loop; }

    void SetEmission(bool emits) { _emits = emits; }
    void SetRate(float particlesASecond) { _rate = particlesASecond; }
    std::vector<ParticleBurst>& Bursts() { return _bursts; }
    void SetMaxParticles(int count) { _maxParticles = count; }

    ParticleShape Shape() const { return _shape; }
    Vector BoxSize() const { return _box; }
    void SetBoxSize(Vector size) { _box = size; }
    float Radius() const { return _radius; }
    void SetRadius(float radius) { _radius = radius; }
    void SetLine(std::vector<Vector> points) { _shape = ParticleShape::Line, _line = std::move(points); }

    void SetColor(Color color) { _colors = {color}; }
    void SetSize(Range size) { _size = size; }
    void SetSizeFactor(float factor) { _sizeFactor = factor; }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnAnimate(float seconds) override;

protected:
    void Render(const Painter& painter) override;

private:
    void Start();
    void Step(float seconds);
    void Move(Particle& particle, float seconds) const;
    void EmitDuring(float seconds);
    int CountBetween(const ParticleBurst& burst, float from, float to);
    bool HasMoreToCome() const;
    void Add(float late, float frame);
    Vector DrawFromLine();
    float Draw(Range range);
    const Picture* PictureOf(const Particle& particle) const;

    std::vector<std::shared_ptr<Picture>> _pictures;  // each particle shows a random one
    float _frameRate = 0;                             // above 0, each particle shows all pictures in turn
    float _duration = 5, _delay = 0;
    bool _loop = true, _prewarm = false, _playOnEnable = true;
    bool _inWorld = false;  // live particles stay behind when the object moves
    bool _emits = true;
    float _rate = 0;
    std::vector<ParticleBurst> _bursts;
    int _maxParticles = 1000;

    ParticleShape _shape = ParticleShape::Point;
    Vector _box;
    float _radius = 0;
    std::vector<Vector> _line;
    float _direction = 90, _spread = 180;  // in degrees; the spread is to both sides

    Range _lifetime = 1, _speed, _size, _turn, _spin;  // a size of 0 is that of the picture
    std::vector<Color> _colors{Color()};               // each particle has a random one
    float _gravity = 0, _drag = 0;  // units/s²; the share of its speed that a particle loses in a second
    Curve _sizeOverLife;            // factors, from birth at 0 to death at 1
    Gradient _colorOverLife;

    std::vector<Particle> _particles;
    std::minstd_rand _random;  // of its own, so that sparks don't change the game's random numbers
    float _sizeFactor = 1;
    float _time = 0, _owed = 0;  // since the start; the fraction of a particle carried over to the next frame
    Matrix _way;                 // from the object to the world, in this frame
    Vector _lastPlace, _moved, _fall;
    bool _isPlaying = false, _isPaused = false, _isNew = false, _isStandingStill = false;

    AUTHORED(ParticleSystem, _pictures, _frameRate, _duration, _delay, _loop, _prewarm, _playOnEnable,
             _inWorld, _emits, _rate, _bursts, _maxParticles, _shape, _box, _radius, _line, _direction,
             _spread, _lifetime, _speed, _size, _turn, _spin, _colors, _gravity, _drag, _sizeOverLife,
             _colorOverLife, Play, Pause, Stop, Clear, Emit, SetEmission, SetRate)
};

}  // namespace Engine
