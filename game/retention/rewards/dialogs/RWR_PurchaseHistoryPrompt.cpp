/*
 * Turns the purchase history from the backend into rows of labels. Show parses the timestamps,
 * sorts what is left, and fills one copy of a template row for each entry. The list itself is
 * switched on shortly after the prompt opens.
 */
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "game/retention/rewards/RewardRequests.h"
#include "game/retention/rewards/dialogs/RewardDialog.h"

namespace Slots {
namespace {

// A row of the history.
class RealWorldRewardHistoryElement : public Engine::Component {
public:
    void initialize(const RewardTileHistoryElement& entry) {
        // Date and time are both converted to local time first, so a purchase close to midnight
        // may appear under a different day than in the backend's timestamp.
        DateText->SetText(ToText(ToLocal(entry.DateTime), "d MMM yyyy"));
        TimeText->SetText(ToText(ToLocal(entry.DateTime), "h:mm tt"));
        CostText->SetText(ToText(entry.Cost, "n0"));
        RewardText->SetText(entry.ItemName);
        TransactionIdText->SetText("Transaction ID: " + entry.TransactionId);
    }

private:
    Engine::Ref<Engine::Label> DateText, TimeText, CostText, RewardText, TransactionIdText;
    AUTHORED(RealWorldRewardHistoryElement, DateText, TimeText, CostText, RewardText, TransactionIdText)
};
DESCRIBED(RealWorldRewardHistoryElement, Engine::Component);

// Lists the rewards that the player has bought, the latest first. Entries without a readable time are left
// out.
class RWR_PurchaseHistoryPrompt : public RewardDialog {
public:
    void Show(RewardHistory history) {
        std::vector<RewardTileHistoryElement> entries;
        // Works on copies, so the shared history is not changed. The parsed moment goes into the
        // copy's DateTime, which the sort and the rows use instead of the text.
        for (const auto& entry : history)
            if (const auto moment = GameUtils::ParseDateTime(entry->Timestamp))
                entries.emplace_back(*entry).DateTime = *moment;
        // Descending by time. The sort is stable, so purchases with equal times keep the order in
        // which they came.
        std::ranges::stable_sort(entries, std::greater(), &RewardTileHistoryElement::DateTime);
        for (const auto& entry : entries) Engine::Content::Copy(*_row, Content).initialize(entry);
        // Decided after the filtering: a history in which no timestamp can be read shows the
        // notice as well.
        _emptyNotice->SetActive(entries.empty());
        Open("rwr_store_purchase_history_window_up_event");
        StartRoutine(ShowContentSoon());
    }

private:
    Engine::Routine ShowContentSoon() {
        // All rows have been created and filled by the time the container becomes active.
        co_await Engine::Seconds(0.1);
        Content->SetActive(true);
    }

    Engine::Ref<Engine::SceneObject> Content, _emptyNotice;
    Engine::Ref<RealWorldRewardHistoryElement> _row;
    AUTHORED(RWR_PurchaseHistoryPrompt, Content, _emptyNotice, _row, Show)
};
DESCRIBED(RWR_PurchaseHistoryPrompt, RewardDialog);

}  // namespace
}  // namespace Slots
