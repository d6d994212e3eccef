/*
 * Lets reels spin longer, with an effect and a sound, when enough of one symbol has landed. This
 * is decided before the reels stop: PrepareAnticipation reads the window from the stops, flags the
 * reels and lengthens their spins. While they stop, HandlePostSpin follows these flags and moves
 * effect, speed and sound on to the next reel. Initialize has to come first, and
 * PrepareAnticipation has to run again for each spin, because HandleReelsStopped clears the flags.
 */
#include "game/slot/anticipation/AnticipationController.h"

#include <algorithm>

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/audio/AudioEvent.h"
#include "game/audio/AudioManager.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/IReelManager.h"
#include "game/reels/ReelMotions.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/slot/SlotGame.h"
#include "game/slot/anticipation/Anticipation.h"
#include "game/slot/anticipation/AnticipationManager.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/spin_service/model/MathModel.h"

namespace Slots {

using Engine::Component;
DESCRIBED(AnticipationController, Component);

void AnticipationController::Initialize(SlotGame& slotGame,
                                        std::shared_ptr<AnticipationConfigData> argConfigData,
                                        std::shared_ptr<SpinModel::WeightedReelSet> reelSet) {
    _slotGame = &slotGame;
    _configData = std::move(argConfigData);
    const std::string& machine = slotGame.MachineName();
    _prefab = slotGame.AssetLoader()->LoadComponent<Anticipation>(
        machine, machine + "/Anticipation/Prefabs/" + _configData->PrefabPath());
    _initialReelSet = reelSet;
    // Has to follow the assignment of _configData, whose symbol name SetReelSet looks for on the
    // strips.
    SetReelSet(std::move(reelSet));
}

void AnticipationController::SetReelSet(std::shared_ptr<SpinModel::WeightedReelSet> reelSet) {
    _reelSet = std::move(reelSet);
    if (!_reelSet || !_reelSet->ReelStrips) return;
    // There is one flag for each strip, true if the symbol occurs on it at all: strips with 2, 0
    // and 1 of them give true, false, true.
    _reelContainsTriggerSymbolFlags.clear();
    for (const auto& strip : *_reelSet->ReelStrips)
        _reelContainsTriggerSymbolFlags.push_back(
            std::ranges::count(strip, _configData->SymbolReelStripName()) > 0);
}

// ---- Before the reels stop ----

void AnticipationController::PrepareAnticipation(const std::vector<std::uint32_t>& spinResult) {
    IReelManager& reels = *_slotGame->ReelManager();
    // The listeners are added anew for each spin. Without removing the old ones first they would
    // pile up, and HandlePostSpin would run several times for one reel.
    ClearReelCallbacks();
    reels.ReelPostSpin.Add(this, &AnticipationController::HandlePostSpin);
    reels.ReelsStopped.Add(this, &AnticipationController::HandleReelsStopped);

    _countAnticipation = 0;
    _bonusShouldAward = false;
    _reelAnticipationFlags.assign(spinResult.size(), false);
    _reelContainsPaylineTriggers.assign(spinResult.size(), false);
    const auto window = reels.GetReelWindowFromStops(spinResult);
    if (!window) return;
    if (_configData->UsePaylineAnticipation())
        PreparePaylineAnticipation(*window);
    else
        PrepareSymbolAnticipation(*window);
}

// The reels after the one with the last symbol needed anticipate. A reel that cannot land the symbol does
// not, but still waits for the reels before it.
void AnticipationController::PrepareSymbolAnticipation(const Window& window) {
    // Take a threshold of 2, symbols on reels 0 and 1, and a reel 3 that cannot land the symbol:
    // reels 2 and 4 get flags. If the manager's count starts at 0, reel 2 spins longer by
    // GetSpinTime(1), reel 3 by the same, and reel 4 by GetSpinTime(2).
    std::uint32_t triggers = 0, anticipated = 0;
    bool isReached = false;
    for (std::size_t reel = 0; reel < window.size(); ++reel) {
        if (isReached) {
            if (CanLandOn(reel)) {
                _reelAnticipationFlags[reel] = true;
                ++anticipated;
                IncreaseSpinTime(reel, ++_slotGame->AnticipationManager()->TriggeredAnticipations);
            } else if (anticipated) {
                IncreaseSpinTime(reel, anticipated);
            }
        }
        for (const std::string& symbol : window[reel]) {
            triggers += symbol == _configData->SymbolReelStripName();
            if (!isReached && triggers >= _configData->SymbolThreshold()) {
                isReached = true;
                break;  // the rest of this reel does not count
            }
        }
    }
    // Reaching the threshold is not enough: with 2, a third symbol has to land. Because of the
    // break above, three symbols on the first reel count as 2, and another reel has to bring the
    // next.
    _bonusShouldAward = triggers > _configData->SymbolThreshold();
}

// Only symbols count that follow one another on a line, beginning with the first reel.
void AnticipationController::PreparePaylineAnticipation(const Window& window) {
    const auto& lines = _slotGame->PaylineManager()->PaylineEvaluation();
    if (!lines || !lines->Paylines) return;
    std::uint32_t& triggered = _slotGame->AnticipationManager()->TriggeredAnticipations;
    const std::uint32_t threshold = _configData->SymbolThreshold();
    std::uint32_t bestMatched = 0, bestTriggered = 0;

    for (const auto& line : *lines->Paylines) {
        Flags anticipates(window.size()), hasLanded(window.size());
        std::uint32_t matched = 0, lineTriggered = 0;
        for (std::size_t reel = 0; reel < window.size() && reel < line.size(); ++reel) {
            // The reel equals the matches only while all earlier reels of the line have matched.
            // With a threshold of 2 and matches on reels 0 and 1, reel 2 anticipates if it can
            // land the symbol, and if it matches, reel 3 may follow.
            if (matched >= threshold && reel == matched && CanLandOn(reel)) {
                anticipates[reel] = true;
                if (!_reelAnticipationFlags[reel]) lineTriggered = ++triggered;
            }
            const auto row = line[reel];
            hasLanded[reel] = row && std::size_t(*row) < window[reel].size() &&
                              window[reel][std::size_t(*row)] == _configData->SymbolReelStripName();
            if (hasLanded[reel])
                ++matched;
            else if (matched <= threshold)
                break;
        }
        if (matched > bestMatched) {
            bestMatched = matched;
            _reelContainsPaylineTriggers = hasLanded;
        }
        // A line flags the reels from the threshold up to and including its first gap, except
        // those that cannot land the symbol. So a line that adds a new reel also has the ones
        // found before, and replacing the flags loses none.
        if (lineTriggered > bestTriggered) {
            bestTriggered = lineTriggered;
            _reelAnticipationFlags = anticipates;
        }
    }

    // Reels without a flag still wait for those before them: the flags false, false, true, true,
    // false give the counts 0, 0, 1, 2, 2, and a count of 0 adds no time.
    std::uint32_t count = 0;
    for (std::size_t reel = 0; reel < _reelAnticipationFlags.size(); ++reel)
        IncreaseSpinTime(reel, count += _reelAnticipationFlags[reel]);
    _bonusShouldAward = bestMatched > threshold;
}

bool AnticipationController::CanLandOn(std::size_t reel) const {
    return reel < _reelContainsTriggerSymbolFlags.size() && _reelContainsTriggerSymbolFlags[reel];
}

void AnticipationController::IncreaseSpinTime(std::size_t reel, std::uint32_t count) {
    if (IReel* spinning = _slotGame->ReelManager()->GetReelByIndex(std::uint32_t(reel)))
        spinning->IncrementSpinTime(_configData->GetSpinTime(count));
}

bool AnticipationController::DidSymbolLandOnPayline(int reelIndex) const {
    return reelIndex >= 0 && std::size_t(reelIndex) < _reelContainsPaylineTriggers.size() &&
           _reelContainsPaylineTriggers[std::size_t(reelIndex)];
}

// ---- While they stop ----

// This reel has its result, so the effect moves on to the next one.
void AnticipationController::HandlePostSpin(IReel* reel) {
    if (_instantiatedPrefab) _instantiatedPrefab->DisableEmission();
    _instantiatedPrefab = nullptr;
    StopSound();

    const std::uint32_t next = reel->Index() + 1;
    _isAnticipating = false;
    if (reel->IsFastStopped() || next >= _reelAnticipationFlags.size() || !_reelAnticipationFlags[next])
        return;
    IReel* nextReel = _slotGame->ReelManager()->GetReelByIndex(next);
    if (!nextReel) return;

    if (const auto motion = nextReel->SpinMotion()) motion->ApplySpeedModifier(_configData->SpinSpeed());
    InstantiateEffect(*nextReel);
    // Raised before PlaySound, which uses it as the step of the sound, so the first anticipating
    // reel has step 1.
    ++_countAnticipation;
    const bool hasOwnSound = PlaySound();
    ReelAnticipating({_configData, next,
                      hasOwnSound || (_instantiatedPrefab && _instantiatedPrefab->HasOverridingAudio())});
}

// Places the effect over the visible part of the reel.
void AnticipationController::InstantiateEffect(const IReel& reel) {
    if (!_prefab) return;
    _isAnticipating = true;
    Anticipation& effect = Engine::Content::Copy(*_prefab, &_slotGame->Host());
    const ReelLayoutConfig& layout = *reel.LayoutConfig();
    const float width = layout.SymbolWidth() > 0 ? layout.SymbolWidth() : layout.SymbolHeight();
    const float height = layout.SymbolHeight() * float(reel.SymbolHeight());
    const Engine::Vector own = effect.Host().place.size;
    // Scales the effect from its own size to that of the reel: 3 rows of height 100 and an effect
    // 150 high give a factor of 2. The lower bound of 1 prevents a division by zero.
    effect.Host().SetScale({width / std::max(own.x, 1.f), height / std::max(own.y, 1.f)});

    const auto& rows = reel.DefaultSymbolPositions();
    const float middle = rows.empty() ? 0 : (rows.front().y + rows.back().y) / 2;
    effect.Host().SetWorldPosition(reel.Host().Area().toWorld({0, middle}));
    _instantiatedPrefab = &effect;
}

// The sound grows from reel to reel: "anticipation_reel_PearlDivers_event", then "..._escalate02_event" and
// so on, as far as the machine has these events. The controller of another symbol may already play the same
// sound for this reel.
bool AnticipationController::PlaySound() {
    AudioManager& audio = *AudioManager::Instance();
    if (const auto own = _instantiatedPrefab ? _instantiatedPrefab->AudioFor(_countAnticipation) : nullptr) {
        _sound = own->Name();
    } else {
        // For the third reel this tries escalate03, then escalate02, then the plain name, and
        // stops at the first that exists. If none does, _sound holds the plain name and the test
        // below returns false.
        for (int step = _countAnticipation; step > 0; --step) {
            _sound = AudioManager::GetThemedEventName("anticipation_reel", _slotGame->MachineName(),
                                                      step > 1 ? "escalate0" + std::to_string(step) : "");
            if (audio.AudioEventIdExists(_sound)) break;
        }
    }
    if (!audio.AudioEventIdExists(_sound)) return false;
    if (!audio.IsOneShotPlaying(_sound)) audio.Trigger(_sound);
    return true;
}

void AnticipationController::StopSound() {
    // The exchange empties the name, so a second call does nothing.
    if (!_sound.empty()) AudioManager::Instance()->StopSound(std::exchange(_sound, {}));
}

void AnticipationController::HandleReelsStopped(const Window&) {
    StopSound();
    _instantiatedPrefab = nullptr;
    // Takes back the speed that HandlePostSpin has set. All reels get the factor 1, whether they
    // anticipated or not.
    for (IReel* reel : _slotGame->ReelManager()->Children())
        if (const auto motion = reel->SpinMotion()) motion->ApplySpeedModifier(1);
    _reelAnticipationFlags.assign(_reelAnticipationFlags.size(), false);
}

// Unlike HandleReelsStopped, this resets _isAnticipating and leaves the speed of the reels as it
// is. Before the first PrepareAnticipation there are no flags, and only the sound is stopped.
void AnticipationController::CleanUpAnticipationFlags() {
    StopSound();
    if (_reelAnticipationFlags.empty()) return;
    _isAnticipating = false;
    _reelAnticipationFlags.assign(_reelAnticipationFlags.size(), false);
}

void AnticipationController::ClearReelCallbacks() {
    if (!_slotGame || !_slotGame->ReelManager()) return;
    _slotGame->ReelManager()->ReelPostSpin.RemoveListenersOf(this);
    _slotGame->ReelManager()->ReelsStopped.RemoveListenersOf(this);
}

}  // namespace Slots
