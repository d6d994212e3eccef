/*
 * Carries out what the controls of the gallery's scene ask for. Open mounts the gallery's own
 * folder first, since the scene is loaded from there. Anything that takes time runs as a routine,
 * and results are told on the sign.
 */
#include "tests/gallery/Gallery.h"

#include "engine/animation/Tween.h"
#include "engine/app/Application.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/SoundOutput.h"
#include "engine/object/Described.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Resources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "tests/gallery/Reels.h"

namespace Gallery {

using namespace Engine;

DESCRIBED(Gallery, Component);

void Open() {
    Resources::Mount(std::make_shared<ResourceFolder>(TheApplication().ContentFolder() / "gallery"));
    TheScenes().Load("Gallery");
}

void Gallery::Spin() {
    // While a spin is running, another press does nothing. Two spins at once would change the same
    // strips.
    if (!_spin) _spin = StartRoutine(SpinAndPay());
}

Routine Gallery::SpinAndPay() {
    Say("<i>Round and round they go ...</i>");
    // The winner can be read only after this wait, when the strips have been cut down to the
    // symbols that stand in the window.
    co_await _reels->Spin();
    const std::string symbol = _reels->Winner();
    if (symbol.empty()) {
        Say("Three of a kind would pay. <i>The tide will turn!</i>");
        co_return;
    }
    _coins->Play();
    _bell->Play();
    Say("<sprite name=\"" + symbol + "\"> pays <b>500</b> <sprite name=\"coin\">");
}

Routine Gallery::FillHold(float amount) {
    const float from = _bar->FillAmount();
    // The time grows with the distance, so the bar moves at an even pace: a full change takes 1.5
    // seconds, and one from 0.5 to 1 takes 0.75.
    co_await Tween(1.5f * std::abs(amount - from),
                   [&](float way) { _bar->SetFillAmount(std::lerp(from, amount, way)); });
}

void Gallery::SetBell(bool on) { _bell->SetMute(!on); }

void Gallery::SetVolume(float percent) {
    // The slider counts from 0 to 100, the sound output from 0 to 1.
    TheSoundOutput().SetVolume(percent / 100);
    _volume->SetText(fmt::format("{:.0f}", percent));
}

void Gallery::Say(const std::string& text) { _signText->SetText(text); }

}  // namespace Gallery
