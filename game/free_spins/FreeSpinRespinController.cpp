/*
 * Prepares the visible parts of a respin once and afterwards only moves, shows and hides them.
 * Initialize must run first: it copies the authored prefabs, hidden, under the machine's host and
 * keeps the machine for looking up reels. SetupRespinReelGlows then passes both glows to ShowGlow,
 * which attaches each to its reel, and HideRespinReelGlows turns them off but leaves them attached
 * there.
 */
#include "game/free_spins/FreeSpinRespinController.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/free_spins/TarvoAnimation.h"
#include "game/reels/IReelManager.h"
#include "game/slot/SlotGame.h"

namespace Slots {

using Engine::SceneObject;
DESCRIBED(FreeSpinRespinController, Engine::Component);

void FreeSpinRespinController::Initialize(SlotGame& slotGame) {
    _slotGame = &slotGame;
    // Null is passed through, so a glow without a prefab stays null and is skipped later.
    const auto hiddenCopy = [&](const SceneObject* original) {
        SceneObject* copy = original ? &Engine::Content::Copy(*original, &slotGame.Host()) : nullptr;
        if (copy) copy->SetActive(false);
        return copy;
    };
    _reelLockGlowFire = hiddenCopy(_reelLockGlowFirePrefab);
    _reelLockGlowIce = hiddenCopy(_reelLockGlowIcePrefab);
    if (!_respinHeaderPrefab) return;
    _respinHeaderObject = hiddenCopy(&_respinHeaderPrefab->Host())->Get<TarvoAnimation>();
    _respinHeaderObject->Initialize(slotGame);
}

TarvoAnimation* FreeSpinRespinController::RespinHeader() const { return _respinHeaderObject; }

void FreeSpinRespinController::SetupRespinReelGlows(const std::vector<SpinModel::Int32>& argReelIndeces) {
    // With fewer than two indices neither glow is touched, and one that is already visible stays
    // so.
    if (argReelIndeces.size() < 2) return;
    ShowGlow(_reelLockGlowFire, argReelIndeces[0]);
    ShowGlow(_reelLockGlowIce, argReelIndeces[1]);
}

// Moves the glow to the reel, at the height that was authored.
void FreeSpinRespinController::ShowGlow(SceneObject* glow, SpinModel::Int32 reelIndex) const {
    const IReel* reel =
        reelIndex ? _slotGame->ReelManager()->GetReelByIndex(std::uint32_t(*reelIndex)) : nullptr;
    if (!glow || !reel) return;
    // The world place is kept so that the y read below is the old height relative to the new
    // parent; only x is reset to 0.
    glow->SetParent(&reel->Host(), Engine::Reparent::KeepWorldPlace);
    glow->SetPosition({0, glow->place.position.y});
    glow->place.z = 2;
    glow->SetActive(true);
}

void FreeSpinRespinController::HideRespinReelGlows() {
    for (SceneObject* glow : {_reelLockGlowFire.Get(), _reelLockGlowIce.Get()})
        if (glow) glow->SetActive(false);
}

void FreeSpinRespinController::CheckContent() {
    // Looks at the prefab rather than the copy, so the check does not depend on Initialize. A
    // header without an animator fails like one without the state.
    const auto* header = _respinHeaderPrefab ? _respinHeaderPrefab->Get<Engine::Animator>() : nullptr;
    if (_respinHeaderPrefab && !(header && header->HasState("Bonus")))
        throw std::runtime_error("a respin waits for the state Bonus of its header");
}

}  // namespace Slots
