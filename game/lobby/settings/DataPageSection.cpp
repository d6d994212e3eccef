/*
 * Fills in the texts of a step on the data page and guards its button with a typed code. OnEnabled
 * chooses the code and subscribes to the input, and each change of the input then switches the
 * button and may raise an event for the new verdict. OnDisabled takes the subscriptions back and
 * clears the input for the next opening.
 */
#include "game/lobby/settings/DataPageSection.h"

#include <boost/algorithm/string/predicate.hpp>
#include <boost/algorithm/string/trim.hpp>

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/ui/InputField.h"
#include "game/platform_services/gdpr/GDPRUtil.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/widgets/ButtonDisableHandler.h"
#include "game/ui/widgets/SceneObjectClicked.h"

namespace Slots {

DESCRIBED(DataPageSection, Engine::Component);

static std::string ClaimCode() {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    return player ? player->GDPRClaimCode : "";
}

void DataPageSection::OnEnabled() {
    constexpr int kSmallest = 10'000'000, kBeyond = 100'000'000;  // results in eight digits
    _captcha =
        CustomCaptcha.empty() ? std::to_string(Engine::RandomInteger(kSmallest, kBeyond)) : CustomCaptcha;
    if (CaptchaText) CaptchaText->SetText(_captcha);
    if (ClaimCodeText) ClaimCodeText->SetText(ClaimCode());
    if (_fileText && SlotsGlobals::GDPRUtil) _fileText->SetText(SlotsGlobals::GDPRUtil->CopyOnThisDevice());
    if (Hyperlink) Hyperlink->Clicked.Add(this, &DataPageSection::HyperlinkClicked);
    if (!CaptchaInput) return;
    CaptchaInput->OnValueChanged().Add(this, &DataPageSection::CaptchaInputChanged);
    // Called once by hand, so that button and verdict are right before anything is typed.
    CaptchaInputChanged(CaptchaInput->Text());
}

void DataPageSection::OnDisabled() {
    if (Hyperlink) Hyperlink->Clicked.RemoveListenersOf(this);
    if (!CaptchaInput) return;
    // Comes before the input is cleared, so that clearing it does not raise a verdict on a closing
    // section.
    CaptchaInput->OnValueChanged().RemoveListenersOf(this);
    CaptchaInput->SetText("");
    // Forgotten so that the next opening raises its first verdict even if it is the same.
    _verdict = nullptr;
}

void DataPageSection::CaptchaInputChanged(std::string value) {
    auto* handler = LeftOrCenterButton ? LeftOrCenterButton->Get<ButtonDisableHandler>() : nullptr;
    if (handler) handler->SetButtonEnabled(CaptchaMatches());

    // For the code 12345678, the input 1234 is still open, while 12345679 is wrong.
    const bool isOpen = value.empty() || value.size() < _captcha.size();
    Engine::Event<>& verdict = CaptchaMatches() ? _captchaRight : isOpen ? _captchaOpen : _captchaWrong;
    // Raised only on a change, so typing several digits of an incomplete code raises the open
    // event once.
    if (std::exchange(_verdict, &verdict) != &verdict) verdict();
}

bool DataPageSection::CaptchaMatches() const {
    // Outer spaces and case are ignored, which matters for a word: " delete " matches "DELETE".
    return CaptchaInput && !_captcha.empty() &&
           boost::algorithm::iequals(boost::algorithm::trim_copy(CaptchaInput->Text()), _captcha);
}

void DataPageSection::HyperlinkClicked() {
    if (SlotsGlobals::GDPRUtil) SlotsGlobals::GDPRUtil->OpenPortabilityLink(ClaimCode());
}

}  // namespace Slots
