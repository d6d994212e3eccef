/*
 * Plays the board as one routine, Play, which goes through the intro, the picks, the reveal and
 * the outro. The tiles only write the pressed index into _selectedPickIdx, and the picking step
 * polls it. _availablePickIdxList starts with each tile of the first level, loses one with each
 * pick and then tells the reveal what is left. _state keeps a second Show out until HidingFinished
 * sets it back to Idle.
 */
#include "game/bonuses/genie/GeniePickemBonusDialog.h"

#include <numeric>

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/doors/MysteryDoorPickemIntroDialog.h"
#include "game/bonuses/genie/GenieAwardDialog.h"
#include "game/bonuses/genie/GeniePickemBonus.h"
#include "game/bonuses/genie/GeniePickemBonusPick.h"
#include "game/bonuses/genie/GeniePickemMultiplierScale.h"
#include "game/core/numbers/Numbers.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(GeniePickemBonusDialog, BaseDialog);

void GeniePickemBonusDialog::Initialize(SlotGame* slotGame,
                                        std::shared_ptr<const GeniePickemBonusConfig> config) {
    Initialize(slotGame);
    _bonusConfig = std::move(config);
    _introDialog = &Engine::Content::Copy(*_bonusConfig->IntroDialogPrefab, &Host());
    _outroDialog = &Engine::Content::Copy(*_bonusConfig->OutroDialogPrefab, &Host());
    for (BaseDialog* dialog : std::initializer_list<BaseDialog*>{_introDialog, _outroDialog}) {
        dialog->Host().SetActive(false);
        dialog->Initialize(slotGame);
    }

    int globalIndex = 0;
    for (const auto& level : PickLevels) {
        auto& tiles = _pickInstList.emplace_back();
        for (const auto& place : level.PickPlaceholders) {
            auto& tile = Engine::Content::Copy(*_bonusConfig->PickPrefab, place);
            // The first index starts again at each level, the second runs on. With levels of 3 and
            // 4 tiles, the first tile of the second level gets 0 and 3.
            tile.Initialize(int(tiles.size()), globalIndex++);
            tile.beginPicking.Add(this, [this](int idxPick) { _selectedPickIdx = idxPick; });
            tiles.emplace_back(&tile);
        }
    }
    // The later steps use the first level without checking it, so an empty one is refused here.
    if (_pickInstList.empty() || _pickInstList[0].empty())
        throw std::runtime_error("the genie's board has no tiles");
    MultiplierScaleController->Init(*slotGame, *_bonusConfig->ScaleItemPrefab);
}

void GeniePickemBonusDialog::Show(SpinModel::GeniePickemResult result, std::function<void()> finished) {
    // A call while a board is in play is ignored, and its callback is not kept.
    if (_state != State::Idle) return;
    _result = result;
    _actionFinished = std::move(finished);
    Host().SetActive(true);
    Show();
    StartRoutine(Play());
}

Engine::Routine GeniePickemBonusDialog::Play() {
    _state = State::Intro;
    co_await SeqIntroState();
    _state = State::Picking;
    co_await SeqPickingState();
    co_await SeqPicks_Reveal();
    _state = State::Outro;
    co_await SeqOutroState();
}

Engine::Routine GeniePickemBonusDialog::SeqIntroState() {
    MultiplierScaleController->Show();
    // Lists the indexes of the first level anew for each game: 12 tiles give 0 to 11.
    _availablePickIdxList.resize(_pickInstList[0].size());
    std::iota(_availablePickIdxList.begin(), _availablePickIdxList.end(), 0);
    _introDialog->Host().SetActive(true);
    _introDialog->Show(Tied(this, [this] { _introDialog->Host().SetActive(false); }));
    while (_introDialog->Host().IsActive()) co_await Engine::NextFrame();
}

// The last tile ends the picking, whatever the result says.
Engine::Routine GeniePickemBonusDialog::SeqPickingState() {
    for (int picks = 1;; ++picks) {
        // Reset before the tiles are enabled, so that the wait cannot take the previous pick for a
        // new one.
        _selectedPickIdx = -1;
        Picks_Enable(true);
        while (_selectedPickIdx < 0) co_await Engine::NextFrame();
        // Disabled as soon as a pick is seen, so that no further press counts until the next
        // round.
        Picks_Enable(false);
        std::erase(_availablePickIdxList, _selectedPickIdx);
        // With a PrizeIndex of 2, picks 1 and 2 go up the ladder and pick 3 is the stop, since 2 <
        // 3. With 0 the first pick stops. Without a PrizeIndex, only running out of tiles ends the
        // picking.
        const bool stop =
            (_result.PrizeIndex && *_result.PrizeIndex < picks) || _availablePickIdxList.empty();

        const auto tile = _pickInstList[0][_selectedPickIdx];
        // The last pick is awaited, so that its sounds and delays are over before the reveal.
        // Earlier picks run in the background, and only AdvanceTimeDelay holds back the next one.
        if (stop) co_return co_await SeqPick_Select(tile, stop);
        StartRoutine(SeqPick_Select(tile, stop));
        co_await Engine::Seconds(_bonusConfig->AdvanceTimeDelay);
    }
}

// The player may pick on meanwhile: the ladder catches up.
Engine::Routine GeniePickemBonusDialog::SeqPick_Select(Engine::Ref<GeniePickemBonusPick> tile, bool stop) {
    tile->Select(stop);
    co_await Engine::Seconds(_bonusConfig->SelectSoundTimeDelay);
    tile->PlaySelectSound(stop);
    co_await Engine::Seconds(_bonusConfig->SelectTimeDelay);
    if (!stop) MultiplierScaleController->Advance();
}

void GeniePickemBonusDialog::Picks_Enable(bool enable) {
    for (const auto& tile : _pickInstList[0]) tile->Enable(enable);
}

// Opens the tiles that were not picked. One of them is shown as a stop.
Engine::Routine GeniePickemBonusDialog::SeqPicks_Reveal() {
    // The upper bound stays at 1 or more even when no tile is left; the loop then does not run and
    // the number goes unused.
    const int left = int(_availablePickIdxList.size()), stop = Engine::RandomInteger(0, std::max(left, 1));
    for (int place = 0; place < left; ++place)
        _pickInstList[0][_availablePickIdxList[place]]->Reveal(place == stop);
    AudioManager::Instance()->TriggerThemedOneShot("pick_em", _slotGame->MachineName(), "reveal");
    while (MultiplierScaleController->IsMoving()) co_await Engine::NextFrame();
    // The ladder may still be catching up with quick picks. The hold begins once it rests, so its
    // movement takes nothing from the time the open board is shown.
    co_await Engine::Seconds(_bonusConfig->OutroTimeDelay);
}

// Both dialogs hide together, but this one stays active until the other has gone.
Engine::Routine GeniePickemBonusDialog::SeqOutroState() {
    _outroDialog->Show(GameUtils::Convert(_slotGame->CurrentBetAmount()), _result.Multiplier.value_or(0),
                       _result.TotalPayout.value_or(0), nullptr);
    while (!_outroDialog->IsHiding()) co_await Engine::NextFrame();
    Hide();
    while (_state != State::Idle || _outroDialog->Host().IsActive()) co_await Engine::NextFrame();
    // Taken out of the member before the call. The state is Idle by then, so the callback could
    // start a new game, whose own callback must not be overwritten.
    const auto finished = std::exchange(_actionFinished, nullptr);
    Host().SetActive(false);
    finished();
}

void GeniePickemBonusDialog::HidingFinished() {
    BaseDialog::HidingFinished();
    // SeqOutroState waits for this value before it switches the object off and reports the end.
    _state = State::Idle;
}

}  // namespace Slots
