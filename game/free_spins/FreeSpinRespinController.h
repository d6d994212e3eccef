#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/spin_service/model/SpinModel.h"

namespace Slots {

class SlotGame;
class TarvoAnimation;

// The visible part of a respin: a header that announces it, and a glow on each locked reel.
class FreeSpinRespinController : public Engine::Component {
public:
    void Initialize(SlotGame& slotGame);

    TarvoAnimation* RespinHeader() const;  // may be null
    // The first reel glows like fire, the second one like ice.
    void SetupRespinReelGlows(const std::vector<SpinModel::Int32>& argReelIndeces);
    void HideRespinReelGlows();

    void CheckContent() override;

private:
    void ShowGlow(Engine::SceneObject* glow, SpinModel::Int32 reelIndex) const;

    Engine::OptionalRef<Engine::SceneObject> _reelLockGlowIcePrefab, _reelLockGlowFirePrefab;
    Engine::OptionalRef<TarvoAnimation> _respinHeaderPrefab;
    AUTHORED(FreeSpinRespinController, _reelLockGlowIcePrefab, _reelLockGlowFirePrefab, _respinHeaderPrefab)

    Engine::Ref<Engine::SceneObject> _reelLockGlowIce, _reelLockGlowFire;
    Engine::Ref<TarvoAnimation> _respinHeaderObject;
    Engine::Ref<SlotGame> _slotGame;
};

}  // namespace Slots
