#pragma once

#include <deque>

#include "game/reels/symbols/BaseSymbolPresentation.h"

namespace Slots {

class ZandrelSymbolWatermark;

// Watermarks of one look, which symbols borrow.
class WatermarkStock : public Engine::Object {
public:
    WatermarkStock(const ZandrelSymbolWatermark& original, Engine::SceneObject& holder, int count);

    ZandrelSymbolWatermark* GetWatermark();  // none while all are lent
    void ReturnWatermark(ZandrelSymbolWatermark* watermark);
    void Add();      // one more
    void CleanUp();  // those that are back go under the holder again

private:
    const ZandrelSymbolWatermark& _original;
    Engine::Ref<Engine::SceneObject> _holder;
    std::deque<Engine::Ref<ZandrelSymbolWatermark>> _available;
};

// Lets its symbol carry a watermark: when it lands on a chosen cell, and now and then as it rushes by.
class WatermarkReelVisibility : public BaseSymbolPresentation {
public:
    void ShowForLandingReel();
    void ShowWatermark();

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    virtual WatermarkStock* FindStock() const = 0;  // none while no watermarks are played for

private:
    bool _showingForLandingReel = false;
    Engine::Ref<ZandrelSymbolWatermark> _watermark;
    Engine::Ref<WatermarkStock> _lender;
};

}  // namespace Slots
