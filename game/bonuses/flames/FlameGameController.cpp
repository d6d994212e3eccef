/*
 * Plays out a flame game whose result is already known when it starts. Entering a state starts a
 * routine that shows its part, waits for animations, reels or a dialog, and then changes to the
 * next state: Spin and Reveal repeat for each iteration of the result, and the closing states pay,
 * show the end dialog and clear up. The cells tie a one-row reel to an award, and the reel strips
 * are altered before a spin so that the reels stop on what the result says. The dialogs report
 * their progress through curDialogState, which the routines poll.
 */
#include "game/bonuses/flames/FlameGameController.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/flames/FlameGameAwardController.h"
#include "game/bonuses/flames/FlamePresentations.h"
#include "game/core/collections/Lists.h"
#include "game/core/text/Format.h"
#include "game/free_spins/FreeSpinsBeginDialog.h"
#include "game/free_spins/FreeSpinsEndDialog.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/reels/LegacyReelManager.h"
#include "game/reels/ReelConfig.h"
#include "game/reels/ReelGenerator.h"
#include "game/reels/ReelMotions.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/ScrollingReel.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolPool.h"
#include "game/spin_service/model/MathModel.h"
#include "game/spin_service/model/Positions.h"

namespace Slots {

DESCRIBED(FlameGameController, Engine::Component);

namespace {

constexpr const char *SYMBOL_FLAME = "FLAME", *SYMBOL_EMPTY = "EMPTY";
// The counts make a strip of 20 entries, half of them flames. They shape what scrolls past, not
// the outcome, which the first entry decides.
constexpr int COUNT_SYMBOL_FLAME = 10, COUNT_SYMBOL_EMPTY = 10;

// Each row has a flame of its own, which is seen only through the mask of that row.
std::string FlameOfRow(int row) { return SYMBOL_FLAME + std::to_string(row + 1); }

template <class Dialog>
Dialog& MakeFlameDialog(const Dialog& prefab, const SlotGame& slotGame) {
    Dialog& dialog = Engine::Content::Copy(prefab, &slotGame.DialogCanvas()->Host());
    dialog.Host().SetActive(false);
    return dialog;
}

}  // namespace

// ---- A cell ----

bool FlameGameController::Cell::IsAmong(const SpinModel::List<SpinModel::Position2D>& positions) const {
    // A null list or a null position matches nothing, and a missing coordinate counts as 0: a
    // position with X 2 and no Y is column 2, row 0.
    return positions && std::ranges::any_of(*positions, [this](const auto& position) {
               return position && position->X.value_or(0) == column && position->Y.value_or(0) == row;
           });
}

// The flame game stops each of its reels on the first entry of the strip.
std::vector<std::string> FlameGameController::Cell::StripThatStopsOn(bool flame) const {
    // This changes a copy, so the caller must hand the strip back to the reel for it to take
    // effect.
    std::vector<std::string> strip = reel->ReelStrip();
    strip.front() = flame ? FlameOfRow(row) : SYMBOL_EMPTY;
    return strip;
}

FlameFeatureSymbolPresentation* FlameGameController::Cell::Flame() const {
    // The symbol on show changes as the reel moves, so the flame is looked up anew on each call
    // and should not be kept across a spin.
    return reel->VisibleSymbols().front()->Get<FlameFeatureSymbolPresentation>();
}

// ---- Building ----

FlameGameController::FlameGameController() = default;

// The dialogs lie on a canvas that outlives the machine.
FlameGameController::~FlameGameController() {
    if (_dialogBegin) Engine::Destroy(&_dialogBegin->Host());
    if (_dialogEnd) Engine::Destroy(&_dialogEnd->Host());
}

void FlameGameController::Initialize(SlotGame& slotGame, std::shared_ptr<FlameGameConfig> config) {
    _slotGame = &slotGame;
    _config = std::move(config);
    _dialogBegin = &MakeFlameDialog(*_config->DialogBegin, slotGame);
    _dialogBegin->Initialize(&slotGame, nullptr);
    _dialogEnd = &MakeFlameDialog(*_config->DialogEnd, slotGame);
    _dialogEnd->Initialize(&slotGame, std::string("Your Flame Bonus winnings totalled"));
    // The end dialog reports Open and Closing through these events, and Closed through the
    // callback given to Show. The begin dialog gets all three callbacks in Show.
    _dialogEnd->OnShowingFinished.Add(this, Noting(DialogState::Open));
    _dialogEnd->OnHiding.Add(this, Noting(DialogState::Closing));
    BuildCells();
    PutCellsAway();
}

void FlameGameController::BuildCells() {
    // The order of the cells is also the index of their placeholders and reels. With three rows on
    // each reel, cell 7 is column 2, row 1.
    for (const auto& reel : _slotGame->ReelManager()->Children())
        for (int row = 0; row < int(reel->SymbolHeight()); ++row)
            _cells.push_back({int(reel->Index()), row, {}, {}});
    if (AwardPlaceholders.size() != _cells.size() ||
        ReelWindowConfig()->ReelLayouts().size() != _cells.size())
        throw std::runtime_error("its flame game needs a placeholder and a reel for each cell");

    // This object is the owner passed to the reel manager and the generator, and SymbolPool()
    // dereferences the pool, so the pool must exist first.
    _symbolPool = std::make_unique<Slots::SymbolPool>(*this);
    _reelManager = &LegacyReelManager::Attach(*this);
    _reelManager->Host().SetParent(&Host(), Engine::Reparent::KeepLocalPlace);
    const auto reelSet = GenerateReelSet();
    _reelManager->Initialize(*this, reelSet, ReelConfig(), ReelWindowConfig());
    ReelGenerator(_slotGame->MachineName()).Generate(*this, reelSet, ReelConfig(), ReelWindowConfig());
    for (std::size_t index = 0; index < _cells.size(); ++index) {
        // Generate must have run before this, as it makes the reels that are picked up here.
        _cells[index].reel = static_cast<ScrollingReel*>(_reelManager->Children()[index].Get());
        _cells[index].award =
            &Engine::Content::Copy(*_config->FlameGameAwardControllerPrefab, AwardPlaceholders[index]);
        _cells[index].award->Initialize();
    }
}

std::shared_ptr<SpinModel::WeightedReelSet> FlameGameController::GenerateReelSet() const {
    auto reelSet = std::make_shared<SpinModel::WeightedReelSet>();
    reelSet->ReelStrips.emplace();
    for (const Cell& cell : _cells) {
        auto& strip = reelSet->ReelStrips->emplace_back(COUNT_SYMBOL_EMPTY, SYMBOL_EMPTY);
        strip.insert(strip.end(), COUNT_SYMBOL_FLAME, FlameOfRow(cell.row));
        Shuffle(strip);
    }
    return reelSet;
}

// Used both after building and at the end of a game, so the cells wait in the same condition
// before the first game as between two games.
void FlameGameController::PutCellsAway() {
    for (const Cell& cell : _cells) {
        cell.award->EndGame();
        cell.reel->ReleaseSymbols();
    }
    _reelManager->Host().SetActive(false);
    if (RoundText) RoundText->Host().SetActive(false);
}

// ---- The states ----

void FlameGameController::StartGame(std::shared_ptr<SpinModel::FlameBonusResult> flameResult) {
    // The result is stored before the state changes, because the routines of the states read it.
    _flameResult = std::move(flameResult);
    ChangeState(State::PreIntro);
}

void FlameGameController::EnterState(State state) {
    switch (state) {
        case State::Idle: break;
        case State::PreIntro: StartRoutine(EnterPreIntro()); break;
        case State::Intro: StartRoutine(EnterIntro()); break;
        case State::Spin: StartRoutine(EnterSpin()); break;
        case State::Reveal: StartRoutine(EnterReveal()); break;
        case State::FinalResult: StartRoutine(EnterFinalResult()); break;
        case State::Outro: StartRoutine(EnterOutro()); break;
        case State::PostOutro: StartRoutine(EnterPostOutro()); break;
        case State::Reset: EnterReset(); break;
    }
}

std::size_t FlameGameController::SpinCount() const {
    // A missing result or a missing list of iterations counts as no rounds, which lets EnterIntro
    // go straight to FinalResult.
    return _flameResult && _flameResult->BonusIterations ? _flameResult->BonusIterations->size() : 0;
}

bool FlameGameController::IsAwardsAnimating() const {
    return std::ranges::any_of(_cells, [](const Cell& cell) { return cell.award->IsAnimating(); });
}

// ---- The beginning: the marks on the machine's reels become flames ----

Engine::Routine FlameGameController::EnterPreIntro() {
    constexpr std::int32_t kSpinsAnnounced = 6;
    _reelManager->Host().SetActive(true);
    ShowRound(1);
    for (auto* marked : _slotGame->ReelManager()->Host().GetAllInChildren<FlamePaylineSymbolPresentation>())
        marked->Hide();
    for (const Cell& cell : _cells) {
        // ThawLitCells locks the reels of melted cells, and a new game has to free them again.
        cell.reel->SetIsLocked(false);
        // Marked cells get a flame as their first entry and the others an empty symbol, so the
        // reels begin with the same marks as the machine.
        cell.reel->ApplyReelStripWithReset(
            cell.StripThatStopsOn(cell.IsAmong(_flameResult->FlameMarkPositions)), false);
        cell.reel->ReleaseCachedSymols();
        cell.reel->ResetMotionModules();
        if (auto* flame = cell.Flame()) flame->Show();
    }
    PlaySound("Burning");
    while (std::ranges::any_of(_cells,
                               [](const Cell& cell) { return cell.Flame() && cell.Flame()->IsAnimating(); }))
        co_await Engine::NextFrame();

    // This must be set before Show. The callbacks can only raise the state, so a Closed left from
    // the last dialog would end the waits at once.
    curDialogState = DialogState::Opening;
    _dialogBegin->Host().SetActive(true);
    _dialogBegin->Show(kSpinsAnnounced, 1, Noting(DialogState::Closed), Noting(DialogState::Open),
                       Noting(DialogState::Closing));
    co_await UntilDialogIs(DialogState::Open);
    ChangeState(State::Intro);
}

Engine::Routine FlameGameController::EnterIntro() {
    ShowMachinesSymbols(false);
    // Prizes are listed by column and then by row. A cell outside the list, or with a null entry,
    // gets a prize of 0.
    const auto prizes = _flameResult->ReelWindowPayoutsFinal.value_or(SpinModel::CellPays());
    for (const Cell& cell : _cells) {
        const bool hasPrize = cell.column < std::ssize(prizes) && cell.row < std::ssize(prizes[cell.column]);
        cell.award->StartGame(std::uint64_t(hasPrize ? prizes[cell.column][cell.row].value_or(0) : 0),
                              cell.IsAmong(_flameResult->FlameMarkPositions));
    }
    // The first thaw waits for the dialog to be gone. It takes the marked cells, which have
    // started as lit, to stage 1 before the first round.
    co_await UntilDialogIs(DialogState::Closed);
    _dialogBegin->Host().SetActive(false);
    co_await ThawLitCells();
    ChangeState(SpinCount() > 0 ? State::Spin : State::FinalResult);
}

// ---- Each round ----

Engine::Routine FlameGameController::EnterSpin() {
    // The index is in range, as Spin is entered only while it is below SpinCount(). The entry
    // itself may be null, and then no cell thaws in this round.
    const auto round = (*_flameResult->BonusIterations)[_idxCurrentSpin];
    ShowRound(_idxCurrentSpin + 1);
    for (const Cell& cell : _cells) {
        const bool isThaw = !cell.award->IsMelted() && round &&
                            (cell.IsAmong(round->MeltPositions) || cell.IsAmong(round->FlamePositions));
        // Strips are replaced before the reels start. Melted cells keep theirs, as their reels are
        // locked.
        if (!cell.award->IsMelted()) cell.reel->SetReelStrip(cell.StripThatStopsOn(isThaw));
        // The award becomes lit already here, but nothing shows until EnterReveal thaws it after
        // the reels have stopped.
        cell.award->Spin(isThaw);
    }
    _reelManager->SpinReels(ReelConfig()->StartDelay(), ReelConfig()->StaggerDelay());
    StartRoutine(FollowSpeedCurve());
    co_await Engine::Seconds(_config->ReelSpinTime);
    // The vector holds one stop index for each cell, all 0, which is the entry that
    // StripThatStopsOn has set.
    _reelManager->AllowedToFinish(std::vector<std::int32_t>(_cells.size()), 0);
    while (_reelManager->Spinning()) co_await Engine::NextFrame();
    ChangeState(State::Reveal);
}

// Runs beside EnterSpin and ends by itself when the reels stop. It must start after SpinReels, or
// the loop would find nothing spinning and end at once.
Engine::Routine FlameGameController::FollowSpeedCurve() {
    for (const double start = Engine::Time().game; _reelManager->Spinning(); co_await Engine::NextFrame()) {
        const float speed = _config->FlameReelSpeedModifierCurve.Evaluate(float(Engine::Time().game - start));
        for (const Cell& cell : _cells) cell.reel->SpinMotion()->ApplySpeedModifier(speed);
    }
}

Engine::Routine FlameGameController::EnterReveal() {
    co_await ThawLitCells();
    // The index moves on before the test: with 6 rounds, the reveal of the last one raises it from
    // 5 to 6 and leads to FinalResult.
    ChangeState(++_idxCurrentSpin < SpinCount() ? State::Spin : State::FinalResult);
}

Engine::Routine FlameGameController::ThawLitCells() {
    for (const Cell& cell : _cells) {
        // Cells that are not lit ignore the call. The lock follows it because a second thaw makes
        // IsMelted() true at once, so the reel is held before the next spin.
        cell.award->Thaw(cell.Flame());
        cell.reel->SetIsLocked(cell.award->IsMelted());
    }
    if (IsAwardsAnimating()) PlaySound("Melt");
    do co_await Engine::NextFrame();
    while (IsAwardsAnimating());
}

// ---- The end ----

Engine::Routine FlameGameController::EnterFinalResult() {
    if (TotalPayout() > 0) PlaySound("BonusWin");
    // Cells that have not melted ignore this call, so the wait below covers the melted ones.
    for (const Cell& cell : _cells) cell.award->FinalPresentation();
    do co_await Engine::NextFrame();
    while (IsAwardsAnimating());
    // The payout is reported once the reveals are over. After that the game stays for the minimum
    // time, and then until the view shows no more results for the reels.
    if (Payout) Payout(TotalPayout());
    co_await Engine::Seconds(_config->MinimumFinalPresentationTime);
    while (GameViewUIController::Instance()->Wins()->CurrentReelsResultType != ReelsResultType::None)
        co_await Engine::NextFrame();
    ChangeState(State::Outro);
}

Engine::Routine FlameGameController::EnterOutro() {
    curDialogState = DialogState::Opening;
    _dialogEnd->Host().SetActive(true);
    _dialogEnd->Show(std::uint64_t(TotalPayout()), Noting(DialogState::Closed), {});
    co_await UntilDialogIs(DialogState::Open);
    ChangeState(State::PostOutro);
}

// The machine's symbols return behind the dialog.
Engine::Routine FlameGameController::EnterPostOutro() {
    // The cells are cleared while the dialog is still open, but the result is kept until Reset, so
    // listeners to PostOutro can still read TotalPayout().
    PutCellsAway();
    ShowMachinesSymbols(true);
    co_await UntilDialogIs(DialogState::Closed);
    _dialogEnd->Host().SetActive(false);
    ChangeState(State::Reset);
}

void FlameGameController::EnterReset() {
    _flameResult = nullptr;
    _idxCurrentSpin = 0;
    ChangeState(State::Idle);
}

// ---- Around it ----

std::function<void()> FlameGameController::Noting(DialogState state) {
    // Taking the larger value keeps the state from going back: if Open is reported after Closing,
    // it stays Closing. This depends on the order of DialogState.
    return Engine::Tied(this, [this, state] { curDialogState = std::max(curDialogState, state); });
}

// Waits until the dialog is in this state or a later one: a quick player closes it before it is fully open.
Engine::Routine FlameGameController::UntilDialogIs(DialogState state) {
    while (curDialogState < state) co_await Engine::NextFrame();
}

void FlameGameController::ShowMachinesSymbols(bool isShown) const {
    for (auto* symbol : _slotGame->ReelManager()->Host().GetAllInChildren<PaylineSymbolPresentation>())
        symbol->EnableRenderers(isShown);
}

void FlameGameController::ShowRound(std::size_t round) const {
    if (!RoundText) return;
    RoundText->Host().SetActive(true);
    // The larger value keeps the text sensible without rounds: ShowRound(1) with none gives "ROUND
    // 1 OF 1", and with 6 it gives "ROUND 1 OF 6".
    RoundText->SetText(Format("ROUND {0} OF {1}", round, std::max(round, SpinCount())));
}

void FlameGameController::PlaySound(std::string_view name) const {
    AudioManager::Instance()->TriggerThemedOneShot(name, _slotGame->MachineName(), "");
}

}  // namespace Slots
