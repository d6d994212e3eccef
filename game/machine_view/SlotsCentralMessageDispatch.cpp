/*
 * Routes messages of the user interface through three string variables, whose change handlers each
 * set the next variable. An intention is looked up in tables and becomes a question, an approval
 * or a direct change of the buttons. A question is approved, carried out on the spot, or dropped.
 * The last handler performs the few approvals that belong to the game view, while senders can
 * listen to the same variable for their own. The map of statuses is kept beside the variables and
 * is written before an approval is announced.
 */
#include "game/machine_view/SlotsCentralMessageDispatch.h"

#include <boost/describe/enum_from_string.hpp>
#include <boost/describe/enum_to_string.hpp>

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "game/audio/AudioManager.h"
#include "game/backend/events/GSStoreUtils.h"
#include "game/core/data/DataManager.h"
#include "game/core/data/VariableIds.h"
#include "game/core/text/Parse.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/TopBarController.h"
#include "game/machine_view/VavurController.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/UIAction.h"
#include "game/state/store/StoreEntryPoint.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SlotsCentralMessageDispatch, Component);

using Hub = SlotsCentralMessageDispatch;

// The component is created on a holder under the persistent scene when the reference is empty, so
// callers needn't place one in a scene.
SlotsCentralMessageDispatch* SlotsCentralMessageDispatch::Instance() {
    if (!_instance) {
        auto& holder = Engine::TheScenes().Persistent().AddChild("_SlotsCentralMessageDispatch (Singleton)");
        _instance = &holder.Add<SlotsCentralMessageDispatch>();
    }
    return _instance;
}

DataTable* SlotsCentralMessageDispatch::SlotsDT() const {
    return DataManager::Instance()->GetTableByName(DataTable::SLOTS);
}

// Fetches the variables before anything can be sent, because the dispatch methods use them without
// a check. The three subscriptions form the chain: without one of them, messages would stop at
// that step.
void SlotsCentralMessageDispatch::OnCreated() {
    DataTable& table = *SlotsDT();
    uiIntentionEventVar = table.GetString(SlotsStrings::UI_INTENTION_EVENT, true);
    uiAskActionVar = table.GetString(SlotsStrings::UI_ACTION_REQUEST, true);
    uiAskActionApprovalVar = table.GetString(SlotsStrings::UI_ACTION_APPROVAL, true);
    uiIntentionEventVar->OnChanged.Add(this, &Hub::OnUIIntentionReceived);
    uiAskActionVar->OnChanged.Add(this, &Hub::OnAskUIActionReceived);
    uiAskActionApprovalVar->OnChanged.Add(this, &Hub::OnAskUIActionApproved);
}

// ---- Messages ----

// Joins the parts of a message with commas: "EVENT_STORE,True,Button". The second part is always "True"; the
// last one is the reason for the question.
static std::string Message(std::initializer_list<std::string_view> items) {
    std::string text;
    // The comma depends on whether there is text already, not on the index. The first item must
    // therefore not be empty, or the others would move up one place.
    for (const std::string_view item : items) text.append(text.empty() ? "" : ",").append(item);
    return text;
}
// A value without a described name is sent as "Unknown". The receiver turns the name back into the
// value in GetUIActionFromCSV.
static std::string_view NameOf(UIAction uiAction) {
    return boost::describe::enum_to_string(uiAction, "Unknown");
}

void SlotsCentralMessageDispatch::DispatchIntention(std::string_view intention) {
    uiIntentionEventVar->SetValue(std::string(intention));
}
// The reason is the second item of an intention, as in "UI_STORE,Button". The handler moves it to
// third place when it builds the question.
void SlotsCentralMessageDispatch::DispatchIntention(std::string_view intention, UIAction uiAction) {
    DispatchIntention(Message({intention, NameOf(uiAction)}));
}

void SlotsCentralMessageDispatch::DispatchUIAsk(std::string_view ask) {
    uiAskActionVar->SetValue(std::string(ask));
}
// Builds the same form as the intention handler does, with the reason in third place, where
// GetUIActionFromCSV looks for it.
void SlotsCentralMessageDispatch::DispatchUIAsk(std::string_view ask, UIAction uiAction) {
    DispatchUIAsk(Message({ask, "True", NameOf(uiAction)}));
}

void SlotsCentralMessageDispatch::DispatchApprovedAsk(std::string_view msg, bool bStatus) {
    // The status has to be stored first, because listeners run inside SetValue and may ask for it.
    // The flag isn't part of the message: with false, the variable is set all the same, and only
    // GetApprovalStatus tells the difference.
    SetApprovalStatus(msg, bStatus);
    uiAskActionApprovalVar->SetValue(std::string(msg));
}

bool SlotsCentralMessageDispatch::GetApprovalStatus(std::string_view eventId) const {
    // The map has a transparent comparison, so the search needs no temporary string.
    const auto found = statusUIAsks.find(eventId);
    return found != statusUIAsks.end() && found->second;
}
void SlotsCentralMessageDispatch::SetApprovalStatus(std::string_view eventId, bool bStatus) {
    // Replaces an earlier answer for the same key; a plain insert would keep the old one.
    statusUIAsks.insert_or_assign(std::string(eventId), bStatus);
}

void SlotsCentralMessageDispatch::DispatchIntentionWithExplicitEventAction(std::string_view cmd,
                                                                           std::string_view eventId,
                                                                           ApprovalListener pAction) {
    // Without this, an approval from an earlier request would still read as true if the new one is
    // never answered.
    SetApprovalStatus(eventId, false);
    Engine::Object listening;  // a temporary owner, so that the listener is removed with it
    // The lambda refers to pAction instead of copying it. That holds because the local owner is
    // destroyed before the parameter, and the whole chain has run by then.
    uiAskActionApprovalVar->OnChanged.Add(
        &listening, [&](DataVar<std::string>& approval) { pAction(std::string(approval.Value())); });
    DispatchIntention(cmd);
}

// ---- From the intention to the question, or directly to the approval if there is nothing to ask ----

void SlotsCentralMessageDispatch::OnUIIntentionReceived(DataVar<std::string>& intention) {
    // These intentions become a bare question, for example "UI_BET_UP" becomes "EVENT_BET_UP". Any
    // further items of the intention are dropped. The maps hold views of the class's constants,
    // which last as long as the program.
    static const std::map<std::string_view, std::string_view> questions{
        {UI_START_SPIN, EVENT_START_SPIN},
        {UI_STOP_SPIN, EVENT_STOP_SPIN},
        {UI_BET_UP, EVENT_BET_UP},
        {UI_BET_DOWN, EVENT_BET_DOWN},
        {UI_START_SPIN_MAX_BET, EVENT_SPIN_MAX_BET}};
    // These questions carry "True" as their second item, and some of them a reason after it.
    static const std::map<std::string_view, std::string_view> questionsWithYes{{UI_FACEBOOK, EVENT_FACEBOOK},
                                                                               {UI_BACK, EVENT_BACK},
                                                                               {UI_SHOW_VAVUR, EVENT_VAVUR},
                                                                               {UI_STORE, EVENT_STORE},
                                                                               {UI_SETTINGS, EVENT_SETTINGS}};
    // There is nothing to ask for these, so they go straight to the approval and never pass
    // through the variable for questions.
    static const std::map<std::string_view, std::string_view> approvals{{UI_DAILY_RACE, EVENT_DAILY_RACE},
                                                                        {UI_TOURNAMENTS, EVENT_TOURNAMENTS},
                                                                        {UI_COIN_COLLECT, EVENT_COIN_COLLECT},
                                                                        {UI_GIFTING, EVENT_GIFTING},
                                                                        {UI_XP_METER, EVENT_XP_METER}};

    // The items are views into this copy, so it must live as long as they do. It also keeps them
    // valid when a listener further down the chain sets the variable again.
    const std::string text = intention.Value();
    const auto items = Split(text, ",");
    const std::string_view key = items.front();
    if (const auto ask = questions.find(key); ask != questions.end()) return DispatchUIAsk(ask->second);
    if (const auto ask = questionsWithYes.find(key); ask != questionsWithYes.end()) {
        // Only the store and the vault dialog use a reason: "UI_STORE,Button" becomes
        // "EVENT_STORE,True,Button", but "UI_BACK,Button" becomes just "EVENT_BACK,True".
        const bool hasReason = items.size() > 1 && (key == UI_STORE || key == UI_SHOW_VAVUR);
        return DispatchUIAsk(hasReason ? Message({ask->second, "True", items[1]})
                                       : Message({ask->second, "True"}));
    }
    if (const auto approval = approvals.find(key); approval != approvals.end())
        return DispatchApprovedAsk(approval->second, true);

    // The remaining intentions act on the game view directly, with neither question nor approval.
    // Without a view they have no effect.
    const auto view = GameViewUIController::Instance();
    if (key == UI_DISABLE_SPIN_BUTTON || key == UI_ENABLE_SPIN_BUTTON) {
        if (!view) return;
        // Both intentions switch all buttons, but only enabling also returns the spin button to
        // its normal look. Disabling leaves the look as it is.
        view->SetAllButtonStates(key == UI_ENABLE_SPIN_BUTTON);
        if (key == UI_ENABLE_SPIN_BUTTON)
            view->BottomBarController()->SetSpinButtonState(SpinButtonState::Normal);
    } else if (key == UI_ENABLE_STOP_BUTTON) {
        if (view) view->BottomBarController()->SetSpinButtonState(SpinButtonState::Stop);
    } else {
        Engine::Log(Engine::LogLevel::Info, "SlotsCentralMessageDispatch", "Unknown UI Intent:" + text);
    }
}

// ---- From the question to the approval ----

static UIAction GetUIActionFromCSV(const std::vector<std::string_view>& items) {
    // The reason is the third item. If it is missing, as in "EVENT_STORE,True", or isn't the name
    // of a value, the action stays Unknown and the dialog opens anyway. The item is copied to a
    // string because the conversion needs a terminated text, which a view into the message isn't.
    UIAction action = UIAction::Unknown;
    if (items.size() < 3)
        Engine::LogWarning("Trying to ChangeLocation with no UIAction");
    else if (!boost::describe::enum_from_string(std::string(items[2]).c_str(), action))
        Engine::LogError("Trying to ChangeLocation with an invalid UIAction");
    return action;
}

// The offers are checked even if there is no top bar to show the store. The entry point is the
// same for every question; what differs is passed on in uiAction.
static void ShowStore(UIAction uiAction) {
    GSStoreUtils::CheckForSpecialOffers("outOfCoins", {});
    if (auto* topBar = Engine::TheWorld().FindComponent<TopBarController>())
        topBar->ShowStore(StoreEntryPoint::NoCoins, StoreEntryType::Machine, uiAction);
}

void SlotsCentralMessageDispatch::OnAskUIActionReceived(DataVar<std::string>& ask) {
    const std::string text = ask.Value();
    const auto items = Split(text, ",");
    const std::string_view key = items.front();

    // Starting and stopping are approved without a condition here. Whoever acts on the approval
    // makes further checks, as the spin button does for anticipation.
    if (key == EVENT_START_SPIN) return DispatchApprovedAsk(EVENT_START_SPIN_APPROVED, true);
    if (key == EVENT_STOP_SPIN) return DispatchApprovedAsk(EVENT_STOP_SPIN_APPROVED, true);
    static const std::map<std::string_view, std::string_view> approvalsOfMachines{
        {EVENT_BET_UP, EVENT_BET_UP_APPROVED},
        {EVENT_BET_DOWN, EVENT_BET_DOWN_APPROVED},
        {EVENT_SPIN_MAX_BET, EVENT_BET_MAX_APPROVED}};
    // Bets need a current machine. Without one, the question ends here and the sender hears no
    // approval.
    if (const auto approval = approvalsOfMachines.find(key); approval != approvalsOfMachines.end()) {
        if (SlotsEngineGetCurrentGame()) DispatchApprovedAsk(approval->second, true);
        return;
    }

    // These two are approved under the key of the question itself, without the suffix "_APPROVED".
    // The items after the key are left out, so listeners can compare the whole text.
    if (key == EVENT_BACK || key == EVENT_FACEBOOK) return DispatchApprovedAsk(key, true);
    // From here on, the action is carried out at once and no approval follows, so a listener for
    // approvals hears nothing of it.
    if (key == EVENT_INSUFFICIENT_FUNDS) {
        if (const auto view = GameViewUIController::Instance()) view->NotifyUserInsufficientFunds();
    } else if (key == EVENT_STORE) {
        ShowStore(GetUIActionFromCSV(items));
    } else if (key == EVENT_VAVUR) {
        const UIAction action = GetUIActionFromCSV(items);
        if (auto* vault = Engine::TheWorld().FindComponent<VavurController>())
            vault->ShowPurchaseDialog(action);
    } else if (key != EVENT_SETTINGS) {
        Engine::Log(Engine::LogLevel::Info, "SlotsCentralMessageDispatch",
                    "SlotsCentralMessageDispatch Ignoring UI Ask For : " + std::string(key));
    }
}

// ---- Approvals that the hub itself carries out; other components listen too ----

void SlotsCentralMessageDispatch::OnAskUIActionApproved(DataVar<std::string>& approval) {
    const auto view = GameViewUIController::Instance();
    // The whole text is compared, so an approval with additional items would not match.
    if (approval.Value() == EVENT_START_SPIN_APPROVED) {
        if (view) view->StartSpinAction();
    } else if (approval.Value() == EVENT_BACK) {
        if (!view) return;
        AudioManager::Instance()->FadeActiveAudioStyle(0.25f, eAudioEventId::Stinger);
        view->BackButtonPressedAction();
    } else {
        // This is also reached by approvals that others handle. "EVENT_STOP_SPIN_APPROVED", for
        // example, is logged here and acted upon by the listener of the spin button.
        Engine::Log(Engine::LogLevel::Info, "SlotsCentralMessageDispatch",
                    "SlotsCentralMessageDispatch Unknown UI Approval For : " + approval.Value());
    }
}

}  // namespace Slots
