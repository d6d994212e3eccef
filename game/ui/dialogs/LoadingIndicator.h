#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Image;
}

namespace Slots {

// Covers the screen while the player has to wait, with an icon that moves and, if somebody wants it, a
// progress bar. Above all dialogs, and no touch gets past it.
class LoadingIndicator : public Overlay {
public:
    virtual void Show();
    virtual void Hide();

    static void SetProgressBarEnabled(bool enabled);  // an empty one
    static void SetProgressBarValue(float value);     // from 0 to 1

    void OnFrame() override;

private:
    void StartFade(float alpha, float seconds);

    float fadeOutTime = 0.25f, fadeInTime = 0.25f;
    float fadeTime = 0, targetAlpha = 1, startAlpha = 0, elapsedTime = 0;
    Engine::Ref<Engine::SceneObject> loadingIcon;
    Engine::Ref<Engine::Image> topGradient, bottomGradient;

    AUTHORED(LoadingIndicator, loadingIcon, topGradient, bottomGradient, fadeOutTime, fadeInTime)
};

}  // namespace Slots
