#pragma once

#include "engine/scene/Component.h"
#include "game/core/events/EventChannels.h"
#include "game/ui/dialogs/OverlayProtocol.h"

namespace Engine {
class Label;
}

namespace Slots {

class RealWorldRewardsCategoryTile;
class RealWorldRewardsStoreTileFactory;
class RetrievalIdentifier;
class TopBarController;

// The lobby's view in which players spend ruror. It shows categories, and the offers of one category. This is
// not allowed in all countries, so the view first determines the location of the device. It is open while the
// component is enabled.
class RealWorldRewardsStoreContainer : public Engine::Component {
public:
    void Open();  // a further call reloads the offers

    void CategoryTileOnClick(const RealWorldRewardsCategoryTile& tile);
    void OnBackClicked();
    void OnBreadcrumbClicked();
    void ShowCategories();
    void ShowTiles(bool transitionIn);

    bool IsFetching() const { return _locating.IsRunning() || _showing.IsRunning(); }

    void OnEnabled() override { Open(); }
    void OnFrame() override;
    void OnDisabled() override;

private:
    // ---- The gate: RealWorldRewardsStoreContainerLocation.cpp ----
    void StartGate();
    Engine::Routine GetLocation();
    void AskForLocation();
    void OnLocationDetailsUnavailable(bool GPSDisabled = false);
    void WhenAnswered(Engine::Ref<Overlay> prompt,
                      std::function<void(Overlay::OverlayResultButtonType)> react);
    void CloseGate();

    void OnLocationRetrieved(float latitude, float longitude);
    Engine::Routine BuildTiles(bool transitionIn);
    bool ExplainEmptyStore();
    void ClearContent();
    void SetCategory(std::string name);
    void DressTopBar(bool isOpen);
    void Leave() { SendTo(LoadAllMachinesFilter); }

    std::shared_ptr<RetrievalIdentifier> _topBarControllerRetrievalIdentifier;
    std::shared_ptr<EventIdentifier> LoadAllMachinesFilter;
    Engine::Ref<Engine::SceneObject> _contentTransform, _loadingIndicator;
    Engine::Ref<Engine::Label> _storeCategoryText;
    Engine::Ref<RealWorldRewardsStoreTileFactory> _factory;
    AUTHORED(RealWorldRewardsStoreContainer, _topBarControllerRetrievalIdentifier, LoadAllMachinesFilter,
             _contentTransform, _loadingIndicator, _storeCategoryText, _factory, Open, OnBreadcrumbClicked,
             ShowCategories, ShowTiles)

    std::string _currentCategory;  // empty while the categories are shown
    Engine::Ref<TopBarController> _topBarController;
    bool shownGeolocationReasonsPrompt = false;
    bool _hasPassedGate = false;
    Engine::RoutineHandle _locating, _showing;
    PushedProtocol _protocol;  // set while a prompt about the location is open
};

}  // namespace Slots
