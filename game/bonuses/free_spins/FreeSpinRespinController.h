#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/spin_service/model/SpinModel.h"

namespace Slots {

class SlotGame;
class TarvoAnimation;

// What the player sees of a respin: a header that announces it, and a glow on each reel that stays locked.
class FreeSpinRespinController : public Engine::Component {
public:
    void Initialize(SlotGame&) {}

    TarvoAnimation* RespinHeader() const { return nullptr; }  // or none
    void SetupRespinReelGlows(const std::vector<SpinModel::Int32>&) {}
    void HideRespinReelGlows() {}
};

}  // namespace Slots
