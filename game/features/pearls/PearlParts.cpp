/*
 * Drives the animators of the pearl wild and of the panel, and keeps the product that the panel
 * shows. Initialize has to come first, as it makes the flying pearls, and Show has to come before
 * the multipliers of each spin, as it starts the product again.
 */
#include "game/features/pearls/PearlParts.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"

namespace Slots {

DESCRIBED(PearlPaylineSymbolPresentation, PaylineSymbolPresentation);
DESCRIBED(PearlFeatureController, Engine::Component);
DESCRIBED(PearlFeatureConfig, BaseMachineConfig);

constexpr const char* kIsShown = "bool_isShown";

// ---- The wild ----

void PearlPaylineSymbolPresentation::PlayAwardedMultiplier(std::int32_t multiplier) {
    _animator->SetTrigger(Format("trg_x{0}", multiplier));
}

void PearlPaylineSymbolPresentation::SetPaytableMultiplier(std::int32_t multiplier) {
    _animator->Play(Format("Static_x{0}", multiplier));
}

// ---- The panel ----

void PearlFeatureController::Initialize(std::uint32_t rows) {
    // Adds only the pearls that are missing, so a second call with the same number makes none.
    while (ParticleObjects.size() < rows)
        ParticleObjects.emplace_back(&Engine::Content::Copy(*ParticlePrefab, &Host()))->SetActive(false);
}

void PearlFeatureController::Show() {
    // The product starts at 1, the neutral factor, and the text stays empty until the first pearl
    // arrives.
    _multiplier = 1;
    _animator->SetBool(kIsShown, true);
    _multiplierText->SetText("");
}

void PearlFeatureController::AddMultiplier(std::int32_t multiplier) {
    // Pearls of 2 and 5 show x2 and then x10.
    _multiplier *= multiplier;
    _multiplierText->SetText(Format("x{0}", _multiplier));
    _onMultiplierAdded();
}

void PearlFeatureController::Hide() { _animator->SetBool(kIsShown, false); }

void PearlFeatureController::CheckContent() {
    if (_animator && !_animator->HasParameter(kIsShown))
        throw std::runtime_error("its animator needs the parameter bool_isShown");
}

}  // namespace Slots
