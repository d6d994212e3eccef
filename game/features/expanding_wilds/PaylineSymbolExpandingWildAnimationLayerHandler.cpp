#include <map>

#include "engine/animation/Animator.h"
#include "engine/animation/SimpleStateMachineBehavior.h"
#include "engine/object/Described.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/BaseSymbolPresentation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"

namespace Slots {

// Makes expanding wilds look different from each other. When one begins to grow, it counts the wilds of its
// kind on the reels to its left, and shows the layer of its animator with that number, if its name contains
// "Tier".
class PaylineSymbolExpandingWildAnimationLayerHandler : public BaseSymbolPresentation {
public:
    void OnEnabled() override {
        _animator = Get<Engine::Animator>();
        for (auto* behavior : _animator->GetBehaviours<Engine::SimpleStateMachineBehavior>())
            behavior->StateEnter.Add(this, &PaylineSymbolExpandingWildAnimationLayerHandler::OnStateEnter);
        ShowOnlyTier(-1);
        _wildSymbolReelIndexes.clear();
    }
    void OnDisabled() override {
        if (!_animator) return;
        for (auto* behavior : _animator->GetBehaviours<Engine::SimpleStateMachineBehavior>())
            behavior->StateEnter.RemoveListenersOf(this);
    }
    void CheckContent() override {
        auto* animator = Get<Engine::Animator>();
        if (!animator || !animator->GetBehaviour<Engine::SimpleStateMachineBehavior>())
            throw std::runtime_error("its state Awarding_Transition needs a SimpleStateMachineBehavior");
    }

private:
    static constexpr std::string_view TIER = "Tier";

    void OnStateEnter(const Engine::StateInfo& state) {
        if (!state.IsName("Awarding_Transition") || !_symbol->ParentReel()) return;
        for (const auto& reel : _slotGame->ReelManager()->Children())
            for (const auto& twin : reel->Symbols())
                if (twin->ReelStripName() == _symbol->ReelStripName())
                    _wildSymbolReelIndexes.try_emplace(twin, reel->Index());
        const auto toTheLeft = std::ranges::count_if(_wildSymbolReelIndexes, [this](const auto& twin) {
            return twin.second < _symbol->ParentReel()->Index();
        });
        const int layer = std::min(int(toTheLeft), _animator->LayerCount() - 1);
        if (IsTier(layer)) ShowOnlyTier(layer);
    }

    bool IsTier(int layer) const { return _animator->LayerName(layer).find(TIER) != std::string::npos; }
    void ShowOnlyTier(int shown) {
        for (int layer = 0; layer < _animator->LayerCount(); ++layer)
            if (IsTier(layer)) _animator->SetLayerWeight(layer, layer == shown);
    }

    Engine::Ref<Engine::Animator> _animator;
    // The wilds of this kind, each with the reel on which it was first seen.
    std::map<const Symbol*, std::uint32_t> _wildSymbolReelIndexes;
};
DESCRIBED(PaylineSymbolExpandingWildAnimationLayerHandler, BaseSymbolPresentation);

}  // namespace Slots
