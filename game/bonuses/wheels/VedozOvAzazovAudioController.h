#pragma once

#include <memory>

#include "engine/object/Object.h"

namespace Slots {

class VedozOvAzazovBonusConfig;
class VedozOvAzazovBonusDialogEnd;
class VedozOvAzazovBonusWheel;
class VedozOvAzazovCameraController;

// The sounds of the wheel above the reels. They are grander for wedges that pay more.
class VedozOvAzazovAudioController : public Engine::Object {
public:
    explicit VedozOvAzazovAudioController(std::shared_ptr<const VedozOvAzazovBonusConfig> config)
        : _config(std::move(config)) {}

    void RegisterEvents(VedozOvAzazovBonusWheel& wheel, VedozOvAzazovCameraController& cameraController,
                        VedozOvAzazovBonusDialogEnd& endDialog);

private:
    std::shared_ptr<const VedozOvAzazovBonusConfig> _config;
};

}  // namespace Slots
