/*
 * Rotates through a shared list of promotion panels, with one on show at a time. HandlePromoAdded
 * takes in each new panel and sorts the list without losing the one on show. On each frame ended
 * panels are dropped, a change of the store bonus starts the list afresh, and the timer advances.
 * Timer and swipes meet in ShowNewPromo, which starts the slide in TranslatePromo. LayOut brings
 * panels, index and page indicators back in line after a change.
 */
#include "game/lobby/promos/LobbyPromoCarousel.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Button.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IStoreInformation.h"
#include "game/core/json/RecordType.h"
#include "game/machine_view/SlotsCentralMessageDispatch.h"
#include "game/platform_services/campaigns/ImageMessageCustomText.h"
#include "game/platform_services/campaigns/LobbyPromoPanelList.h"
#include "game/state/GlobalData.h"
#include "game/state/UIAction.h"
#include "game/state/player/FTUEManager.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/widgets/PageIndicatorsManager.h"

namespace Slots {

struct LobbyPromoCarouselConfigPropertyData {
    float AutoScrollTime = 0;  // seconds
    std::vector<std::string> Layout;
};
RECORD(LobbyPromoCarouselConfigPropertyData, (), (AutoScrollTime, Layout));

// The default panel, with a button that opens the store.
class DefaultPromoPanel : public Engine::Component {
public:
    void OnCreated() override {
        GetInChildren<Engine::Button>(true)->OnClick().Add(this, [] {
            SlotsCentralMessageDispatch::Instance()->DispatchIntention(SlotsCentralMessageDispatch::UI_STORE,
                                                                       UIAction::Button);
        });
    }
};
DESCRIBED(DefaultPromoPanel, Engine::Component);

DESCRIBED(LobbyPromoCarousel, Engine::Component);

static LobbyPromoPanelList& Promos() { return LobbyPromoPanelList::Instance(); }

// Not while a dialog lies in front, or while the tutorial leads into a machine.
static bool CanBeSwiped() {
    return !OverlayManager::Instance()->ShowingOverlay() && FTUEManager::Instance().FunnelMachineId().empty();
}

// ---- The panels ----

void LobbyPromoCarousel::OnCreated() {
    // The list is a singleton and may outlive a carousel, so it is reset before this one starts to
    // listen for additions.
    Promos().ResetPromos();
    const auto config = GlobalData::Instance()->GetData<LobbyPromoCarouselConfigPropertyData>(
        GlobalData::s_LobbyPromoCarouselConfig);
    // A missing or zero time keeps the default. A time of 0 would start the next slide as soon as
    // the last one ended.
    if (config && config->AutoScrollTime > 0) _autoScrollTime = config->AutoScrollTime;
    SwipeDetection->SwipeProtocol = this;
    OverlayManager::Instance()->OnOverlaysShowing.Add(
        this, [this](const std::string&) { EnableSwiping(CanBeSwiped()); });
    Promos().PromoAdded.Add(this, &LobbyPromoCarousel::HandlePromoAdded);
}

void LobbyPromoCarousel::OnStarted() {
    AskForPromos();
    EnableSwiping(CanBeSwiped());
}

static bool HasStoreBonus() { return ExternalDataRepository::Instance().StoreInformation().HasStoreBonus(); }

void LobbyPromoCarousel::AskForPromos() {
    // Kept so that OnFrame can notice when the bonus appears or ends, and ask again.
    _hasStoreBonus = HasStoreBonus();
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateBasicEvent("promoCarousel")
                                      .AddParameter("hasStoreBonus", _hasStoreBonus)
                                      .AddParameter("voucher", player ? player->voucher : ""));
    AddDefaultIfEmpty();
}

void LobbyPromoCarousel::AddDefaultIfEmpty() {
    // Without an authored default the list can stay empty, so code that indexes it has to allow
    // for a count of 0.
    if (Promos().Count() > 0 || !DefaultPromoMessage) return;
    // Stored before AddPromo, so that HandlePromoAdded recognises this panel as the default and
    // does not take it for a promotion that replaces an earlier one.
    _tempPromoMessage =
        std::make_shared<PromoImageMessage>(&Engine::Content::Copy(*DefaultPromoMessage, &Host()));
    Promos().AddPromo(_tempPromoMessage);
}

// The panel that is currently shown stays visible.
void LobbyPromoCarousel::HandlePromoAdded(std::shared_ptr<PromoImageMessage> imageMessage) {
    // The first real promotion drives out the default panel. The exchange empties the member and
    // passes the old pointer on for removal.
    if (_tempPromoMessage && _tempPromoMessage != imageMessage)
        Promos().RemovePromo(std::exchange(_tempPromoMessage, {}));
    // The index is clamped because the removal above may have shortened the list. Sorting can move
    // the panel on show, so it is held by pointer and looked up again: if it goes from place 0 to
    // 2, the index becomes 2.
    const auto shown = Promos()[std::min(_currentPromoIndex, Promos().Count() - 1)];
    Promos().SortPromos();
    _currentPromoIndex = int(std::ranges::find(Promos(), shown) - Promos().begin());
    LayOut();
}

static bool IsOver(const PromoImageMessage& promo) {
    const auto panel = promo.DisplayObject();
    const auto* text = panel ? panel->GetInChildren<ImageMessageCustomText>(true) : nullptr;
    // A panel is over when its object is gone or its custom text has run out. Without such a text,
    // only the first applies.
    return !panel || (text && text->IsOver());
}

// Promotions close themselves when they are pressed, and some end at their time. So the list has to be
// checked.
void LobbyPromoCarousel::RemoveClosedPromos() {
    const int before = Promos().Count();
    // Runs backwards, so that a removal does not shift the entries still to be checked.
    for (int i = before - 1; i >= 0; --i)
        if (IsOver(*Promos()[i])) Promos().RemovePromo(Promos()[i]);
    // LayOut stops a running slide, so it must not be called on frames where nothing was removed.
    if (Promos().Count() == before) return;
    AddDefaultIfEmpty();
    LayOut();
}

// Puts all panels into their final positions.
void LobbyPromoCarousel::LayOut() {
    // A slide still in progress would go on moving the panels after they have been laid out.
    _translatePromoCoroutine.Stop();
    // After removals the index may lie beyond the end; the first panel is then shown.
    if (_currentPromoIndex >= Promos().Count()) _currentPromoIndex = 0;
    for (int i = 0; const auto& promo : Promos()) {
        const bool isOnShow = i++ == _currentPromoIndex;
        if (!promo->DisplayObject()) continue;
        promo->SetParent(Host());
        promo->DisplayObject()->SetActive(isOnShow);
        promo->SetInteractable(isOnShow);
    }
    PageIndicatorsManager->CreatePageIndicators(Promos().Count());
    PageIndicatorsManager->SetIndex(_currentPromoIndex);
}

// ---- Changing the panel ----

void LobbyPromoCarousel::OnFrame() {
    RemoveClosedPromos();
    // Waits for the end of a slide, because TranslatePromo works with panels that a reset would
    // take out of the list.
    if (!_translatePromoCoroutine && HasStoreBonus() != _hasStoreBonus) {
        Promos().ResetPromos();
        AskForPromos();
    }
    // The scroll time stands still behind an overlay, while the removal of ended panels above goes
    // on.
    if (OverlayManager::Instance()->ShowingOverlay()) return;
    _changePromoTimeElapsed += float(Engine::Time().delta);
    if (_changePromoTimeElapsed < _autoScrollTime) return;
    _changePromoTimeElapsed = 0;
    ShowNewPromo(MovingDirection);
}

// Disables the panel, so that the swipe does not also press it.
void LobbyPromoCarousel::SwipeIsLongEnough(Slots::SwipeDetection&) {
    if (_currentPromoIndex < Promos().Count()) Promos()[_currentPromoIndex]->SetInteractable(false);
}

void LobbyPromoCarousel::DidSwipeInDirection(Slots::SwipeDetection&, Direction direction) {
    // Swipes across the carousel's axis are ignored. The content follows the finger, so the
    // direction is reversed: if MovingDirection is Right, a swipe to the left passes Right and
    // brings the next panel, and a swipe to the right brings the previous one.
    if ((GameUtils::IsHorizontal(direction) && GameUtils::IsHorizontal(MovingDirection)) ||
        (GameUtils::IsVertical(direction) && GameUtils::IsVertical(MovingDirection)))
        ShowNewPromo(GameUtils::OppositeDirection(direction));
    // If no slide has started, for instance with a single panel, the panel disabled by
    // SwipeIsLongEnough must become pressable again. After a slide, LayOut sees to that.
    if (!_translatePromoCoroutine && _currentPromoIndex < Promos().Count())
        Promos()[_currentPromoIndex]->SetInteractable(true);
}

void LobbyPromoCarousel::ShowNewPromo(Direction direction) {
    RemoveClosedPromos();
    // Requests during a slide are dropped, not queued. The removal above comes first so that the
    // count is current.
    if (!_translatePromoCoroutine && Promos().Count() > 1)
        _translatePromoCoroutine = StartRoutine(TranslatePromo(direction));
}

Engine::Routine LobbyPromoCarousel::TranslatePromo(Direction direction) {
    // Restarts the wait after a swipe too, so the timer does not change the panel again right
    // away.
    _changePromoTimeElapsed = 0;
    const auto going = Promos()[_currentPromoIndex]->DisplayObject();
    // Adding the count keeps the step back from going negative: with 3 panels at index 0 it gives
    // (0 + 3 - 1) % 3 = 2.
    _currentPromoIndex =
        (_currentPromoIndex + Promos().Count() + (direction == MovingDirection ? 1 : -1)) % Promos().Count();
    const auto promo = Promos()[_currentPromoIndex];
    const auto coming = promo->DisplayObject();
    promo->SetInteractable(false);
    coming->SetActive(true);
    PageIndicatorsManager->SetIndex(_currentPromoIndex);

    const Engine::Vector size = Host().Area().Size();
    // Each comparison yields 0 or 1, so the way is one carousel size along one axis. At a width of
    // 400, Right gives x = -400: the old panel goes from 0 to -400 while the new one comes from
    // 400 to 0.
    const Engine::Vector way{size.x * float((direction == Direction::Left) - (direction == Direction::Right)),
                             size.y * float((direction == Direction::Up) - (direction == Direction::Down))};
    // With a duration of 0 the loop is skipped, so there is no division by zero and the panels
    // change at once.
    for (float elapsed = 0; elapsed < ScrollDuration && going; elapsed += float(Engine::Time().delta)) {
        const float progress = ScrollEasingCurve.Evaluate(elapsed / ScrollDuration);
        going->SetPosition(way * progress);
        coming->SetPosition(way * (progress - 1));
        co_await Engine::NextFrame();
    }
    // The last step may fall short of the full way; this sets the final state and makes the new
    // panel pressable.
    LayOut();
}

}  // namespace Slots
