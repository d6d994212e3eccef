#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Image;
}

namespace Slots {

// Covers the screen while the player has to wait. It has a moving icon and can show a progress bar. It lies
// above all dialogs, and lets no touch through.
class LoadingIndicator : public Overlay {
public:
    virtual void Show();
    virtual void Hide();

    static void SetProgressBarEnabled(bool enabled);  // starts with an empty bar
    static void SetProgressBarValue(float value);     // from 0 to 1

    bool LeavesBackKey() const override { return true; }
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
