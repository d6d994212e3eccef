#pragma once

#include "game/debug/menu/DebugTool.h"
#include "game/debug/reels/DebugReel.h"
#include "game/state/DebugState.h"

namespace Slots {

class SlotGame;
namespace SpinModel {
struct WeightedReelSet;
}

enum class ChangeSelectorViewDirection { Forward, Backward };

// Places a column of symbols above each reel, to inspect the reel strips or to choose stops. When the view
// closes, the choice is stored in `DebugState`, and `ChosenSpin` plays it.
class ReelsSelectorDebugView : public DebugTool {
public:
    using ReelSet = SpinModel::WeightedReelSet;

    void Show(ReelsSelectorMode mode, std::function<void()> onCompleteAction);
    void LeaveView() override;

    // ---- From one free spin to another ----

    void ChangeView(ChangeSelectorViewDirection changeDirection);
    void AddCurrentToFreeSpinCustom();

    // ---- From one reel set to another ----

    void NextReelSet();
    void PreviousReelSet();
    void SetReelSetIndex();
    void UpdateDebugReelSelectorForMultipleReels(const ReelSet& reelSet);
    // Places short columns at these positions, for machines whose reels are not in a row.
    void SetDebugReelSelectorForMultipleReels(const ReelSet& reelSet,
                                              const std::vector<Engine::Vector>& visualReels,
                                              SlotGame& slotGame);

    void OverlayAwake() override;

private:
    void MakeColumns(const DebugReel& column, Engine::SceneObject* parent, const ReelSet& reelSet,
                     const std::vector<Engine::Vector>& places);
    DebugState::Stops CurrentStops() const;
    void ShowCounter();
    Engine::Routine ShowCustomSpinAddedText(bool isUpdate);

    Engine::Ref<Engine::Button> BackButton, NextSpinButton, PrevSpinButton, NextReelsetButton,
        PreviousReelsetButton;
    Engine::Ref<Engine::SceneObject> DebugReelsParent, DebugUIReelsParent, UIPanel;
    Engine::Ref<DebugReel> DebugReelPrefab, DebugReelShortPrefab;
    Engine::Ref<Engine::Label> currentSpinText, customSpinAddedText;
    Engine::OptionalRef<Engine::Label> _debugHeaderText;
    float ReelYOffset = 0;
    std::string LayerName = "Overlay", SortingLayerName = "Overlay";
    int SortingOrder = 201;

    ReelsSelectorMode reelsSelectorMode = ReelsSelectorMode::View;
    std::function<void()> onLeaveAction;
    Engine::Ref<SlotGame> _slotGame;
    std::vector<std::shared_ptr<ReelSet>> _reelSetData;
    std::size_t _reelSetIndex = 0;
    std::string _reelSetName;
    std::vector<Engine::Ref<DebugReel>> debugReels;
    std::size_t customFreeSpinIndex = 0;
    std::vector<DebugState::Stops> freeSpinDebugSpins;

    AUTHORED(ReelsSelectorDebugView, BackButton, NextSpinButton, PrevSpinButton, NextReelsetButton,
             PreviousReelsetButton, DebugReelsParent, DebugUIReelsParent, UIPanel, DebugReelPrefab,
             DebugReelShortPrefab, currentSpinText, customSpinAddedText, _debugHeaderText, ReelYOffset,
             LayerName, SortingLayerName, SortingOrder, Show)
};

}  // namespace Slots
