/*
 * Copies both dialogs from their prefabs and chains them by their `Hiding` events: the end of the
 * first shows the second, and the end of the second raises `BeginDialogClosed`. `Initialize` must
 * come first, because the other methods use the copies.
 */
#include "game/bonuses/haunted/HauntedBonusView.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"

namespace Slots {

using Engine::Component;
DESCRIBED(HauntedBonusView, Component);

void HauntedBonusView::Initialize(SlotGame* slotGame) {
    _beginDialog = &Engine::Content::Copy(*_beginDialogPrefab, &Host());
    _beginDialog->Initialize(slotGame);
    _beginDialog->Hiding.Add(this, [this] { _freeSpinsBeginDialog->Show(); });

    _freeSpinsBeginDialog = &Engine::Content::Copy(*_freeSpinsBeginPrefab, &Host());
    _freeSpinsBeginDialog->Initialize(slotGame);
    _freeSpinsBeginDialog->Hiding.Add(this, [this] { BeginDialogClosed(); });
}

void HauntedBonusView::SetRewardData(std::vector<RewardData> rewards) {
    // Must precede the move below, which takes the list away; the list needs at least one reward.
    _freeSpinsBeginDialog->SetRewardData(rewards[0]);
    _beginDialog->Rewards = std::move(rewards);
}

}  // namespace Slots
