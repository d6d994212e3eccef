#pragma once

#include "game/bonuses/haunted/HauntedBonusBeginDialog.h"
#include "game/bonuses/haunted/ResultsDialog.h"

namespace Slots {

// Holds the two dialogs of the haunted bonus, and shows one after the other.
class HauntedBonusView : public Engine::Component {
public:
    void Initialize(SlotGame* slotGame);
    HauntedBonusBeginDialog& BeginDialog() const { return *_beginDialog; }
    ResultsDialog& FreeSpinsBeginDialog() const { return *_freeSpinsBeginDialog; }
    int PossibleChoices() const { return int(_beginDialog->ChoiceColumns().size()); }

    void SetRewardData(std::vector<RewardData> rewards);  // the winning reward comes first
    void ShowBeginDialog() { _beginDialog->Show(); }
    void HideBeginDialog() { _beginDialog->Hide(); }
    Engine::Event<> BeginDialogClosed;  // both dialogs are closed
    void CleanUp() { _beginDialog->CleanUp(); }

private:
    Engine::Ref<HauntedBonusBeginDialog> _beginDialogPrefab;
    Engine::Ref<ResultsDialog> _freeSpinsBeginPrefab;
    AUTHORED(HauntedBonusView, _beginDialogPrefab, _freeSpinsBeginPrefab)

    Engine::Ref<HauntedBonusBeginDialog> _beginDialog;
    Engine::Ref<ResultsDialog> _freeSpinsBeginDialog;
};

}  // namespace Slots
