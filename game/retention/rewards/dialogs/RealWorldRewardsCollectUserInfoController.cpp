/*
 * Runs the checkout of one offer, from the form to the booking of the result. Show stores the
 * offer and creates a request identifier; the fields are judged after each edit and once more on
 * confirmation. ConfirmButtonPressed then starts the purchase routine, whose handle blocks
 * confirming and closing until an answer arrives. Bought updates the wallet and moves on to the
 * thanks, while Failed keeps the dialog open for another attempt. The flag _mayBeBooked carries
 * what a failed attempt left uncertain into the next one.
 */
#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/core/text/Format.h"
#include "game/retention/rewards/RewardRequests.h"
#include "game/retention/rewards/RewardTools.h"
#include "game/retention/rewards/dialogs/EmailPattern.h"
#include "game/retention/rewards/dialogs/RewardDialog.h"
#include "game/state/player/Credit.h"
#include "game/ui/dialogs/Overlays.h"
#include "services/identity/Guid.h"

namespace Slots {
namespace {

// A field of the checkout, which shows whether its content is missing or invalid.
class RewardFormField : public Engine::Component {
public:
    // Returns isValid unchanged, so that a caller can show the verdict and use it in one
    // expression. A valid field also loses the error of an earlier check.
    bool ShowVerdict(bool isValid, const char* error) {
        _errorText->SetText(isValid ? "" : error);
        _background->SetColor(isValid ? FieldValidColor : FieldErrorColor);
        // Not every control has a placeholder; the toggle for the terms, for example, needs none.
        if (_placeholderText)
            _placeholderText->SetColor(isValid ? FieldPlaceholderTextColor : FieldPlaceholderErrorTextColor);
        return isValid;
    }

private:
    Engine::Ref<Engine::Label> _errorText;
    Engine::OptionalRef<Engine::Label> _placeholderText;
    Engine::Ref<Engine::Image> _background;
    // These colors are defaults; they are listed in AUTHORED below together with the references.
    Engine::Color FieldValidColor{255, 255, 255, 255}, FieldErrorColor = RewardTools::kWarningRed;
    Engine::Color FieldPlaceholderTextColor{255, 255, 255, 255},
        FieldPlaceholderErrorTextColor = RewardTools::kWarningRed;
    AUTHORED(RewardFormField, _errorText, _placeholderText, _background, FieldValidColor, FieldErrorColor,
             FieldPlaceholderTextColor, FieldPlaceholderErrorTextColor)
};
DESCRIBED(RewardFormField, Engine::Component);

// The checkout: the terms, a form for physical rewards, and the purchase. After a failure it stays open, and
// however often the player tries again, it is paid only once.
class RealWorldRewardsCollectUserInfoController : public RewardDialog {
    using Self = RealWorldRewardsCollectUserInfoController;

public:
    void Show(std::shared_ptr<RewardTileOfferInformation> offer, bool isVirtualReward) {
        purchaseInformation = offer;
        IsVirtualReward = isVirtualReward;
        // Created once for each opening, not for each attempt. A retry sends the same identifier
        // again, which lets it be recognized as the same purchase; a new one in
        // ConfirmButtonPressed would break that.
        _requestId = Services::NewGuid();
        TitleText->SetText(Format("{0} for {1:n0} Bucks", offer->Name, offer->Cost));
        CollectionFields->SetActive(!isVirtualReward);
        // Both are hidden first. For a virtual reward ShowPicture then takes control of them, so
        // these lines must stay before its start; for a physical one they remain hidden.
        LargeImage->Host().SetActive(false);
        LoadingIndicator->SetActive(false);
        BodyText->SetText(isVirtualReward ? _virtualBodyText : _physicalBodyText);
        if (isVirtualReward)
            StartRoutine(RewardTools::ShowPicture(offer->LargeImage, LargeImage, LoadingIndicator));
        Open("rwr_store_buying_terms_service_window_event");
    }

    void OverlayAwake() override {
        const auto checkAfterEditing = [this](const Engine::Ref<Engine::InputField>& field,
                                              bool (Self::*check)()) {
            // The pointer to the check is captured by value because the handler outlives this
            // call. The result is ignored here: only the display of the field matters while the
            // player is still filling in the form.
            field->OnEndEdit().Add(this, [this, check](const std::string&) { (this->*check)(); });
        };
        checkAfterEditing(FirstName, &Self::ValidateFirstName);
        checkAfterEditing(LastName, &Self::ValidateLastName);
        checkAfterEditing(EmailAddress, &Self::ValidateEmailAddress);
        checkAfterEditing(SecondEmailAddress, &Self::ValidateSecondEmailAddress);
        TermsOfServiceToggle->OnValueChanged().Add(this, [this](bool) {
            RewardTools::PlaySound("rwr_store_buying_checkbox_on_event");
            ValidateTerms();
        });
    }

    void ConfirmButtonPressed() {
        // Stops a second press from starting another purchase while one is running, or after a
        // success has begun to close the dialog.
        if (_purchase.IsRunning() || IsLeaving()) return;
        if (!ValidateForm()) return RewardTools::PlaySound("rwr_store_buying_confirm_failure_button_event");
        RewardTools::PlaySound("rwr_store_buying_confirm_success_button_event");
        RewardTools::PlaySound("rwr_window_down_event");
        // The address is copied now and handed on to Bought, so the thanks name the address that
        // was sent even if the field is edited in the meantime. Virtual rewards send an empty one.
        const std::string address = IsVirtualReward ? "" : EmailAddress->Text();
        // One of the two callbacks delivers the outcome. Both use this dialog, which is why it
        // cannot be closed while the routine runs.
        _purchase = StartRoutine(RealWorldRewardUtils::PurchaseItem(
            purchaseInformation->Identifier, address, _requestId,
            [this, address](RWRVirtualItems items) { Bought(std::move(items), address); },
            [this](const std::string&, RWRPurchaseErrorType type, bool debited) { Failed(type, debited); }));
    }

    void CloseButtonPressed() override {
        // Closing is refused during a purchase, by button or back key, since the dialog must be
        // there to book the answer.
        if (_purchase.IsRunning()) return;
        Tell("CancelClick");
        Leave(Close);
    }

private:
    // ---- The form ----

    static bool Judge(const Engine::Component& control, bool isValid, const char* error) {
        // Precondition: the control's object also carries a RewardFormField. The result is used
        // without a check.
        return control.Get<RewardFormField>()->ShowVerdict(isValid, error);
    }
    bool ValidateFirstName() {
        return Judge(*FirstName, !FirstName->Text().empty(), "Must enter First name");
    }
    bool ValidateLastName() { return Judge(*LastName, !LastName->Text().empty(), "Must enter Last name"); }
    bool ValidateEmailAddress() {
        // An empty address fails the pattern too, so missing and malformed input share one
        // message.
        return Judge(*EmailAddress, IsEmailAddress(EmailAddress->Text()), "Must enter Email address");
    }
    bool ValidateSecondEmailAddress() {
        const std::string& again = SecondEmailAddress->Text();
        // The comparison is exact, including upper and lower case. Two empty fields match each
        // other but still count as an error.
        return Judge(*SecondEmailAddress, !again.empty() && again == EmailAddress->Text(),
                     "Email address must match");
    }
    bool ValidateTerms() {
        return Judge(*TermsOfServiceToggle, TermsOfServiceToggle->IsOn(),
                     "Must accept terms of service to continue");
    }

    // Validates every field again without stopping at the first error: the first e-mail address may have
    // changed after the second was entered.
    bool ValidateForm() {
        // The other fields are hidden for virtual rewards, so judging them would block the
        // purchase with errors the player cannot see.
        if (IsVirtualReward) return ValidateTerms();
        // The smallest of the values is true only if all are true. Unlike a chain of &&, the list
        // evaluates each call, from left to right, so all errors appear at once.
        return std::ranges::min({ValidateFirstName(), ValidateLastName(), ValidateEmailAddress(),
                                 ValidateSecondEmailAddress(), ValidateTerms()});
    }

    // ---- The answer ----

    void Bought(RWRVirtualItems items, const std::string& address) {
        Tell("Purchase");
        // The wallet changes by the price and the items together. A cost of 500 with 1000 coins
        // and 3 keys gives -500 bucks, +1000 coins and +3 keys; several entries of one type add
        // up, and other types change nothing here.
        Award award{.bucks = -purchaseInformation->Cost};
        for (const auto& item : items) {
            if (item->ItemTypeId == "Coins") award.coins += item->Amount;
            if (item->ItemTypeId == "Keys") award.keys += item->Amount;
        }
        // After an uncertain attempt the wallet may already contain this purchase, and adding the
        // award could count it twice. Settle is called instead.
        _mayBeBooked ? Settle() : Credit(award);
        // This dialog starts to leave before the thanks open, and silently, as the next prompt
        // plays its own sound.
        Leave(Close, {});
        if (IsVirtualReward)
            Overlays::ShowRealWorldRewardVirtualItemRedeemedPrompt(purchaseInformation, std::move(items));
        else
            Overlays::ShowRealWorldRewardRedeemedPrompt(purchaseInformation, address);
    }

    void Failed(RWRPurchaseErrorType type, bool debited) {
        Tell("Error");
        // The message opens over this dialog, whose form keeps its content for the next attempt.
        Overlays::ShowRealWorldPurchaseFailedPrompt(type);
        // The price is taken off as soon as the backend reports a debit, even though the purchase
        // failed.
        if (debited) Credit({.bucks = -purchaseInformation->Cost});
        // Without a debit, any error other than a lost connection is a definite refusal, so
        // nothing has to be settled. With a lost connection the answer is unknown: the purchase
        // may have been booked although debited is false.
        if (!debited && type != RWRPurchaseErrorType::CONNECTION_ERROR) return;
        // Never reset, so a later success in this dialog also ends in Settle rather than in a
        // local award.
        _mayBeBooked = true;
        Settle();
    }

    void Tell(const char* action) const {
        AnalyticsDispatcher::Dispatch(
            AnalyticsDispatcher::CreateRealWorldRewardPurchaseEvent(*purchaseInformation, action));
    }

    Engine::Ref<Engine::SceneObject> CollectionFields, LoadingIndicator;
    Engine::Ref<Engine::Image> LargeImage;
    Engine::Ref<Engine::Label> TitleText, BodyText;
    std::string _virtualBodyText, _physicalBodyText;
    Engine::Ref<Engine::InputField> FirstName, LastName, EmailAddress, SecondEmailAddress;
    Engine::Ref<Engine::Toggle> TermsOfServiceToggle;
    AUTHORED(RealWorldRewardsCollectUserInfoController, CollectionFields, LoadingIndicator, LargeImage,
             TitleText, BodyText, _virtualBodyText, _physicalBodyText, FirstName, LastName, EmailAddress,
             SecondEmailAddress, TermsOfServiceToggle, Show, ConfirmButtonPressed)

    std::shared_ptr<RewardTileOfferInformation> purchaseInformation;
    bool IsVirtualReward = false;
    std::string _requestId;
    // An earlier attempt may have been booked; then the wallet may already have been updated from the
    // account.
    bool _mayBeBooked = false;
    // Set by each attempt. It is the lock that ConfirmButtonPressed and CloseButtonPressed look
    // at.
    Engine::RoutineHandle _purchase;
};
DESCRIBED(RealWorldRewardsCollectUserInfoController, RewardDialog);

}  // namespace
}  // namespace Slots
