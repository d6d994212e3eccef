#pragma once

#include <memory>
#include <vector>

#include "game/core/events/EventChannels.h"

namespace Engine {
class Picture;
}

namespace Slots {

class FilterViewTransition;

// Makes a button the tab of one of the lobby's views. While views are sliding, no tab can be pressed.
class LobbyFilterButton : public Engine::Component {
public:
    virtual void FilterSelected();

    // Called for every tab, through the event channels.
    virtual void FilterViewTransitionStarted(Engine::Ref<Engine::SceneObject> sender);
    virtual void FilterViewTransitionEnded(Engine::Ref<Engine::SceneObject> sender);

    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;

private:
    Engine::Routine Change(Engine::Ref<LobbyFilterButton> shown);
    void SetSlected() { Show(_buttonDisabled, false); }
    void SetUnselected(bool canBePressed = true) { Show(_buttonEnabled, canBePressed); }
    void Show(const std::shared_ptr<Engine::Picture>& picture, bool canBePressed);

    static inline std::vector<LobbyFilterButton*> _lobbyFilterButtons;  // all enabled tabs
    static inline Engine::RoutineHandle _change;
    static inline Engine::Ref<LobbyFilterButton> _leaving;  // in the last change

    Engine::OptionalRef<FilterViewTransition> _filterView;
    // The second is used while the tab's view is shown.
    std::shared_ptr<Engine::Picture> _buttonEnabled, _buttonDisabled;
    std::shared_ptr<SceneObjectEventIdentifier> _transitionStarted, _transitionEnded;
    AUTHORED(LobbyFilterButton, _filterView, _buttonEnabled, _buttonDisabled, _transitionStarted,
             _transitionEnded, FilterSelected, FilterViewTransitionStarted, FilterViewTransitionEnded)
};

// The tab of the favourites. If the player has none, it explains how to add some.
class LobbyFavoriteFilterButton : public LobbyFilterButton {
public:
    void FilterSelected() override;
    void OnStarted() override;

private:
    Engine::Event<> _changingFilterView;
    AUTHORED(LobbyFavoriteFilterButton, _changingFilterView)
};

}  // namespace Slots
