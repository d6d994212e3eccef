/*
 * Turns the press of a tab into a slide between two views and keeps the look of the tabs in step.
 * FilterSelected marks its own tab, stores its name in LobbyAsLeft, announces the start and runs
 * Change, which moves the views and announces the end. The other tabs answer the first event by
 * locking themselves and the second by unlocking. The list of tabs, the running change and the
 * leaving tab are static, because a change concerns all tabs together.
 */
#include "game/lobby/filters/LobbyFilterButton.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/Button.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/core/text/Format.h"
#include "game/lobby/LobbyAsLeft.h"
#include "game/lobby/filters/FilterViewTransition.h"
#include "game/state/machines/FavoritesConfig.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LobbyFilterButton, Component);
DESCRIBED(LobbyFavoriteFilterButton, LobbyFilterButton);

void LobbyFilterButton::OnEnabled() {
    if (!_filterView)
        return Engine::LogError(
            Format("There was no filter view attached to the {0} lobby filter button! This will not function "
                   "properly.",
                   Host().Name()));
    // Tabs without a view never enter the list, so code that takes a tab from it may use
    // _filterView unchecked.
    _lobbyFilterButtons.push_back(this);
    _filterView->ObjectToToggle()->IsActive() ? SetSlected() : SetUnselected();
}

void LobbyFilterButton::OnStarted() {
    const std::string& selected = LobbyAsLeft::Instance()->selectedTab;
    if (!_filterView || selected.empty()) return;
    // The object's name is the key of the remembered tab, so two tabs with the same name would
    // both show their views.
    const bool isSelected = selected == Host().Name();
    _filterView->ShowAtOnce(isSelected);
    isSelected ? SetSlected() : SetUnselected();
}

void LobbyFilterButton::OnDisabled() { std::erase(_lobbyFilterButtons, this); }

void LobbyFilterButton::Show(const std::shared_ptr<Engine::Picture>& picture, bool canBePressed) {
    Get<Engine::Image>()->SetPicture(picture);
    Get<Engine::Button>()->SetInteractable(canBePressed);
}

void LobbyFilterButton::FilterSelected() {
    if (!_filterView)
        return Engine::LogError(
            Format("There was no filter view assigned and we can not properly show the filter for {0}!",
                   Host().Name()));
    SetSlected();
    LobbyAsLeft::Instance()->selectedTab = Host().Name();
    SendTo(_transitionStarted, &Host());
    // Not every wish comes from a tab, so one may come in the middle of a change.
    _change.Stop();
    // Suppose A is giving way to B when C is wanted: A is hidden at once, so the search below
    // finds B, which then leaves while C enters. If this tab is itself the one leaving,
    // TransitionIn takes its view over.
    if (_leaving && _leaving != this) _leaving->_filterView->ShowAtOnce(false);
    const auto shown = std::ranges::find_if(_lobbyFilterButtons, [this](const LobbyFilterButton* other) {
        return other != this && other->_filterView->ObjectToToggle()->IsActiveInHierarchy();
    });
    _leaving = shown == _lobbyFilterButtons.end() ? nullptr : *shown;
    _change = StartRoutine(Change(_leaving));
}

// The views slide according to the order of their tabs.
Engine::Routine LobbyFilterButton::Change(Engine::Ref<LobbyFilterButton> shown) {
    // If tab 1 is chosen while tab 3 is shown, 1 < 3 makes the new view come from above. It also
    // does so if no other view is shown.
    const bool upward = !shown || Host().SiblingIndex() < shown->Host().SiblingIndex();
    if (shown) shown->_filterView->TransitionOut(upward);
    _filterView->TransitionIn(upward);
    // Each view has its own transition time, so the end is announced only after both have stopped.
    if (shown) co_await shown->_filterView->CurrentRoutine();
    co_await _filterView->CurrentRoutine();
    SendTo(_transitionEnded, &Host());
}

void LobbyFilterButton::FilterViewTransitionStarted(Engine::Ref<Engine::SceneObject> sender) {
    if (sender != &Host()) SetUnselected(false);
}

void LobbyFilterButton::FilterViewTransitionEnded(Engine::Ref<Engine::SceneObject> sender) {
    if (sender != &Host()) SetUnselected();
}

// The tabs behind it move up if the player has no favourites yet.
void LobbyFavoriteFilterButton::OnStarted() {
    if (AreFavoritesOpen()) return LobbyFilterButton::OnStarted();
    // With a tab width of 200, a later tab at x = 600 moves to 400.
    for (const auto& tab : Host().Parent()->Children())
        if (tab->SiblingIndex() > Host().SiblingIndex()) tab->place.position.x -= Host().place.size.x;
    Host().SetActive(false);
}

void LobbyFavoriteFilterButton::FilterSelected() {
    const auto machines = ExternalDataRepository::Instance().LobbyInformation().AllMachines();
    // A favourite that is still locked doesn't count. The prompt leaves the current view and the
    // remembered tab as they are.
    if (std::ranges::none_of(machines, [](auto& it) { return it->Unlocked() && it->Favorite(); }))
        return Overlays::ShowFavoriteFTUEPrompt();
    _changingFilterView();
    LobbyFilterButton::FilterSelected();
}

}  // namespace Slots
