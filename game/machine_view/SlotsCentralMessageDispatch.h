#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"
#include "game/core/data/DataTable.h"

namespace Slots {

enum class UIAction;
namespace SpinModel {
struct SpinResult;
}

// Decides whether the player may do what was asked for. A button does not act by itself. It posts an
// intention, which becomes the question whether the action is allowed now. If it is, an approval follows, and
// a listener carries out the action. All three are texts in variables of the table "Slots", so any component
// can listen to each step. Everything happens before the call returns:
//
//     SlotsCentralMessageDispatch::Instance()->DispatchIntention(UI_START_SPIN);
//       "START_SPIN"  ->  "EVENT_START_SPIN"  ->  "EVENT_START_SPIN_APPROVED": the game view starts the spin
//
// A message consists of its key and optional values, separated by commas.
class SlotsCentralMessageDispatch : public Engine::Component {
public:
    static SlotsCentralMessageDispatch* Instance();  // created on first use; survives all changes of scene

    // Lets the sender of a message hear the answer. It receives everything that is approved during the call.
    using ApprovalListener = std::function<void(const std::string& approval)>;

    void DispatchIntention(std::string_view intention);
    void DispatchIntention(std::string_view intention, UIAction uiAction);
    void DispatchIntentionWithExplicitEventAction(std::string_view cmd, std::string_view eventId,
                                                  ApprovalListener pAction);
    void DispatchUIAsk(std::string_view ask);
    void DispatchUIAsk(std::string_view ask, UIAction uiAction);
    void DispatchApprovedAsk(std::string_view msg, bool bStatus);

    bool GetApprovalStatus(std::string_view eventId) const;  // the last answer; false before the first one
    void SetApprovalStatus(std::string_view eventId, bool bStatus);

    // Raised with the results of spins that were requested without a machine.
    Engine::Event<std::shared_ptr<SpinModel::SpinResult>> OnSlotServerReponse;
    void DispatchSpinResponse(std::shared_ptr<SpinModel::SpinResult> spinResult) {
        OnSlotServerReponse(std::move(spinResult));
    }

    DataTable* SlotsDT() const;

    void OnCreated() override;

    // ---- Intentions ----

    static constexpr std::string_view UI_FACEBOOK = "UI_FACEBOOK", UI_BACK = "UI_BACK", UI_STORE = "UI_STORE",
                                      UI_SHOW_VAVUR = "SHOW_VAVUR", UI_XP_METER = "UI_XP_METER",
                                      UI_SETTINGS = "UI_SETTINGS", UI_DAILY_RACE = "UI_DAILY_RACE",
                                      UI_TOURNAMENTS = "UI_TOURNAMENTS", UI_COIN_COLLECT = "UI_COIN_COLLECT",
                                      UI_GIFTING = "UI_GIFTING", UI_BET_UP = "UI_BET_UP",
                                      UI_BET_DOWN = "UI_BET_DOWN",
                                      UI_START_SPIN_MAX_BET = "START_SPIN_MAX_BET",
                                      UI_START_SPIN = "START_SPIN", UI_STOP_SPIN = "STOP_SPIN",
                                      UI_DISABLE_SPIN_BUTTON = "UI_DISABLE_SPIN_BUTTON",
                                      UI_ENABLE_SPIN_BUTTON = "UI_ENABLE_SPIN_BUTTON",
                                      UI_ENABLE_STOP_BUTTON = "UI_ENABLE_STOP_BUTTON";
    // No listener handles these.
    static constexpr std::string_view UI_DAILY_CHALLENGES = "UI_DAILY_CHALLENGES",
                                      UI_SHOW_PAYTABLE = "UI_SHOW_PAYTABLE", UI_AUTO_SPIN = "UI_AUTO_SPIN";

    // ---- Questions and approvals ----

    static constexpr std::string_view EVENT_FACEBOOK = "EVENT_FACEBOOK", EVENT_BACK = "EVENT_BACK",
                                      EVENT_INSUFFICIENT_FUNDS = "EVENT_INSUFFICIENT_FUNDS",
                                      EVENT_STORE = "EVENT_STORE", EVENT_VAVUR = "EVENT_VAVUR",
                                      EVENT_SETTINGS = "EVENT_SETTINGS",
                                      EVENT_DAILY_RACE = "EVENT_DAILY_RACE",
                                      EVENT_TOURNAMENTS = "EVENT_TOURNAMENTS",
                                      EVENT_COIN_COLLECT = "EVENT_COIN_COLLECT",
                                      EVENT_GIFTING = "EVENT_GIFTING", EVENT_START_SPIN = "EVENT_START_SPIN",
                                      EVENT_STOP_SPIN = "EVENT_STOP_SPIN",
                                      EVENT_SPIN_MAX_BET = "EVENT_SPIN_MAX_BET",
                                      EVENT_BET_UP = "EVENT_BET_UP", EVENT_BET_DOWN = "EVENT_BET_DOWN",
                                      EVENT_XP_METER = "EVENT_XP_METER",
                                      EVENT_START_SPIN_APPROVED = "EVENT_START_SPIN_APPROVED",
                                      EVENT_STOP_SPIN_APPROVED = "EVENT_STOP_SPIN_APPROVED",
                                      EVENT_BET_UP_APPROVED = "EVENT_BET_UP_APPROVED",
                                      EVENT_BET_DOWN_APPROVED = "EVENT_BET_DOWN_APPROVED",
                                      EVENT_BET_MAX_APPROVED = "EVENT_BET_MAX_APPROVED";

private:
    void OnUIIntentionReceived(DataVar<std::string>& intention);
    void OnAskUIActionReceived(DataVar<std::string>& ask);
    void OnAskUIActionApproved(DataVar<std::string>& approval);

    static inline Engine::Ref<SlotsCentralMessageDispatch> _instance;

    Engine::Ref<DataVar<std::string>> uiIntentionEventVar, uiAskActionVar, uiAskActionApprovalVar;
    std::map<std::string, bool, std::less<>> statusUIAsks;
};

}  // namespace Slots
