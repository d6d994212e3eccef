#pragma once

#include <deque>

#include "game/reels/symbols/BaseSymbolPresentation.h"

namespace Slots {

class ZandrelSymbolWatermark;

// Watermarks with the same look, which symbols borrow and return.
class WatermarkStock : public Engine::Object {
public:
    WatermarkStock(const ZandrelSymbolWatermark& original, Engine::SceneObject& holder, int count);

    ZandrelSymbolWatermark* GetWatermark();  // null while all watermarks are lent
    void ReturnWatermark(ZandrelSymbolWatermark* watermark);
    void Add();      // adds one watermark
    void CleanUp();  // moves returned watermarks back under the holder

private:
    const ZandrelSymbolWatermark& _original;
    Engine::Ref<Engine::SceneObject> _holder;
    std::deque<Engine::Ref<ZandrelSymbolWatermark>> _available;
};

// Lets a symbol carry a watermark when it lands on a chosen cell, and sometimes while it scrolls past.
class WatermarkReelVisibility : public BaseSymbolPresentation {
public:
    void ShowForLandingReel();
    void ShowWatermark();

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    virtual WatermarkStock* FindStock() const = 0;  // null while no bonus with watermarks is played

private:
    bool _showingForLandingReel = false;
    Engine::Ref<ZandrelSymbolWatermark> _watermark;
    Engine::Ref<WatermarkStock> _lender;
};

}  // namespace Slots
