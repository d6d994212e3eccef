#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "game/slot/SlotGod.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/state/player/FTUEManager.h"
#include "game/wins/jackpots/JackpotToast.h"

namespace Slots {

// A short notice of the boost that the current bet gives: higher bets earn more experience. It appears
// whenever the boost changes.
class BetBoostToast : public Engine::Component {
public:
    void UpdateData();  // called by the animator when it begins to show

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void ListenToMachine();
    void BetIndexChanged(std::int32_t betIndex);

    Engine::Ref<Engine::Label> BetBoostText, MultiplierText;
    Engine::Ref<Engine::SceneObject> MultiplierTextContainer;  // active only for bets that earn more
    Engine::Ref<Engine::Animator> Animator;
    Engine::OptionalRef<Engine::Image> StarIconA, StarIconB;
    Engine::Ref<JackpotToast> _jackpotToast;
    std::string BoostTextFormat = "Bet Boost {0}", NoBoostText = "Bet more to get BONUS XP!",
                MultiplierTextFormat = "{0}x";
    Engine::Color DefaultBoostTextColor{0, 58, 137};
    AUTHORED(BetBoostToast, BetBoostText, MultiplierText, MultiplierTextContainer, Animator, StarIconA,
             StarIconB, _jackpotToast, BoostTextFormat, NoBoostText, MultiplierTextFormat,
             DefaultBoostTextColor, UpdateData)

    int _currBetBoostTier = -1;  // the tier that was shown last
    std::int32_t _currBetIndex = 0;
    BetTier _betTier;  // the tier to show
};

using Engine::Component;
DESCRIBED(BetBoostToast, Component);

void BetBoostToast::OnEnabled() {
    if (SlotsEngineGetCurrentGame())
        ListenToMachine();
    else
        SlotGod::Instance()->StartingMachineIsReady.Add(this, &BetBoostToast::ListenToMachine);
}
void BetBoostToast::OnDisabled() {
    if (SlotGod::HasInitialized()) SlotGod::Instance()->StartingMachineIsReady.RemoveListenersOf(this);
    if (const auto machine = SlotsEngineGetCurrentGame()) machine->BetIndexChanged.RemoveListenersOf(this);
}
void BetBoostToast::ListenToMachine() {
    SlotsEngineGetCurrentGame()->BetIndexChanged.Add(this, &BetBoostToast::BetIndexChanged);
}

// The notice also appears if the player presses "+" at the highest bet while others are locked.
void BetBoostToast::BetIndexChanged(std::int32_t betIndex) {
    const bool tellsOfJackpots = _jackpotToast->UpdateData(betIndex);
    const BetTier* tier = TheGameState().GetBetTier(betIndex);
    if (FTUEManager::Instance().FunnelSpinButton() || !tier) return;
    const bool isPressedAgain = betIndex == _currBetIndex && !TheGameState().IsHighestBetTier(betIndex);
    if (tellsOfJackpots || tier->boostTier != _currBetBoostTier || isPressedAgain) {
        _betTier = *tier;
        Animator->SetTrigger("Show");
    }
    _currBetIndex = betIndex;
    _currBetBoostTier = tier->boostTier;
}

void BetBoostToast::UpdateData() {
    const bool isBoosted = _betTier.boostTier > 0;
    Engine::Color color = DefaultBoostTextColor;
    if (isBoosted) GameUtils::ParseColor(_betTier.boostColor, color, DefaultBoostTextColor);
    for (const auto& star : {StarIconA, StarIconB})
        if (star) star->SetColor(color);
    MultiplierTextContainer->SetActive(isBoosted);
    BetBoostText->SetText(isBoosted ? Format(BoostTextFormat, _betTier.boostName) : NoBoostText);
    MultiplierText->SetText(Format(MultiplierTextFormat, _betTier.BoostAmountString()));
}

}  // namespace Slots
