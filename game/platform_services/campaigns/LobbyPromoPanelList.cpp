/*
 * Keeps the lobby's promotion pages in one list for the run and tells listeners about changes
 * after the list has been updated. A page reads its priority from the message and hides itself
 * when it is built. Adding does not sort, so SortPromos has to be called once the pages are in.
 */
#include "game/platform_services/campaigns/LobbyPromoPanelList.h"

#include <boost/json/serialize.hpp>

#include <algorithm>

#include "engine/object/OfThisRun.h"
#include "engine/ui/Selectable.h"
#include "game/core/text/Parse.h"
#include "services/analytics/ImageMessage.h"

namespace Slots {

PromoImageMessage::PromoImageMessage(std::shared_ptr<Services::ImageMessage> imageMessage)
    : SlotsImageMessage(imageMessage) {
    // The parameter may be text or a number: "7" and 7 both give 7. Text that is no number gives
    // 0, as does a missing parameter.
    if (const auto* priority = imageMessage->Parameters.if_contains(PriorityParameter)) {
        const std::string text =
            priority->is_string() ? std::string(priority->get_string()) : boost::json::serialize(*priority);
        Priority = ParseNumber<std::int32_t>(text).value_or(0);
    }
    if (DisplayObject()) DisplayObject()->SetActive(false);
}

void PromoImageMessage::SetInteractable(bool interactable) {
    if (!DisplayObject()) return;
    for (auto* control : DisplayObject()->GetAllInChildren<Engine::Selectable>(true))
        control->SetInteractable(interactable);
}

void PromoImageMessage::SetParent(Engine::SceneObject& parent) {
    Engine::SceneObject& panel = *DisplayObject();
    // The place is reset even if the parent stays the same, so a repeated call fits the page
    // again. The page must have a display object.
    if (panel.Parent() != &parent) panel.SetParent(&parent, Engine::Reparent::KeepLocalPlace);
    panel.place = {};
    Engine::SetAnchors(panel.place, "fill");
}

LobbyPromoPanelList& LobbyPromoPanelList::Instance() {
    static auto& promotions = Engine::OfThisRun<LobbyPromoPanelList>();
    return promotions;
}

void LobbyPromoPanelList::AddPromo(Promo data) {
    _availablePromos.push_back(data);
    PromoAdded(data);
}

bool LobbyPromoPanelList::RemovePromo(Promo data) {
    // Compares pointers, not contents. A promotion that was added twice loses both entries, but is
    // closed and reported once.
    if (std::erase(_availablePromos, data) == 0) return false;
    data->Close();
    PromoRemoved(data);
    return true;
}

void LobbyPromoPanelList::ResetPromos() {
    // The list is emptied before the first page closes, so code that runs during the closing finds
    // no half-closed list. Listeners get a single PromosCleared and no PromoRemoved.
    for (const Promo& promo : std::exchange(_availablePromos, {})) promo->Close();
    PromosCleared();
}

void LobbyPromoPanelList::SortPromos() {
    // Pages of equal priority keep the order in which they were added: A=2, B=0, C=0 becomes B, C,
    // A.
    std::ranges::stable_sort(_availablePromos, {}, &PromoImageMessage::Priority);
}

}  // namespace Slots
