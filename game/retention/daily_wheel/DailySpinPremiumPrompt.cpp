/*
 * Shows the premium offer and passes the answer to `_finished`: true after a purchase, false after
 * a refusal. `Load` has to come before an answer, because both answers use the manager and the
 * callback that it stores. `_isAnswered` locks the buttons and the back key while a purchase runs.
 */
#include "game/retention/daily_wheel/DailySpinPremiumPrompt.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/events/AnimatorStates.h"
#include "game/retention/daily_wheel/SlotsDailySpinManager.h"
#include "game/ui/dialogs/OverlayManager.h"

namespace Slots {

DESCRIBED(DailySpinPremiumPrompt, Engine::Component);

void DailySpinPremiumPrompt::OnCreated() {
    BuyButton->OnClick().Add(this, &DailySpinPremiumPrompt::Buy);
    CloseButton->OnClick().Add(this, &DailySpinPremiumPrompt::Decline);
    HearStateEntries(*Animator, this, &DailySpinPremiumPrompt::OnState);
}

void DailySpinPremiumPrompt::Load(DailySpinManager& manager, std::function<void(bool)> finished) {
    _manager = &manager;
    _finished = std::move(finished);
    BuyText->SetText(manager.GetText(DailySpinText::PremiumButton));
    BodyText->SetText(manager.GetText(DailySpinText::PremiumBody));
}

void DailySpinPremiumPrompt::Show() {
    Host().SetActive(true);
    Animator->Play("Show");
}

void DailySpinPremiumPrompt::Hide() { Animator->Play("Hide"); }

void DailySpinPremiumPrompt::Buy() {
    if (std::exchange(_isAnswered, true)) return;
    _manager->EventOccurred(DailySpinEvent::AcceptedPremiumOffer);
    _manager->BuyPremium(Engine::Tied(this, [this](bool bought) {
        // A purchase that fails opens the offer again, so the player can retry or decline;
        // `_finished` hears nothing of the failure.
        _isAnswered = bought;
        if (bought) _finished(true);
    }));
}

void DailySpinPremiumPrompt::Decline() {
    if (std::exchange(_isAnswered, true)) return;
    _manager->EventOccurred(DailySpinEvent::DeclinedPremiumOffer);
    _finished(false);
}

void DailySpinPremiumPrompt::OnFrame() {
    // The order of the tests matters: once the offer is answered, the back key is no longer taken
    // from `OverlayManager` here.
    if (!_isAnswered && OverlayManager::Instance()->TakeBackKey()) Decline();
}

void DailySpinPremiumPrompt::OnState(const Engine::StateInfo& state) {
    // The object stays active until the animation has ended; switching it off in `Hide` would cut
    // the animation short.
    if (state.IsName("HideFinished")) Host().SetActive(false);
}

}  // namespace Slots
