#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class AudioSource;
class Image;
class Label;
class ParticleSystem;
}  // namespace Engine

// Shows every widget of the engine in the game's look. `./play --gallery` opens it, and a test plays it.
namespace Gallery {

class Reels;

void Open();

// The actions of the controls in the gallery's scene.
class Gallery : public Engine::Component {
public:
    void Spin();
    void Load() { StartRoutine(FillHold(1)); }
    void Unload() { StartRoutine(FillHold(0)); }
    void SetBell(bool on);
    void SetVolume(float percent);
    void Say(const std::string& text);

private:
    Engine::Routine SpinAndPay();
    Engine::Routine FillHold(float amount);

    Engine::Ref<Reels> _reels;
    Engine::Ref<Engine::Label> _signText, _volume;
    Engine::Ref<Engine::ParticleSystem> _coins;
    Engine::Ref<Engine::Image> _bar;
    Engine::Ref<Engine::AudioSource> _bell;
    AUTHORED(Gallery, _reels, _signText, _volume, _coins, _bar, _bell, Spin, Load, Unload, SetBell, SetVolume)

    Engine::RoutineHandle _spin;
};

}  // namespace Gallery
