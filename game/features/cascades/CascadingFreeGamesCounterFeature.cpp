/*
 * Follows the cascades of a spin on a row of counter steps and holds back the cascading free spins
 * until their number has been shown. The payline controller lights a step when a cascade begins.
 * The slot game puts the steps out when a spin starts, and tells which bonus comes next. That
 * bonus then reports its own states, two of which start the flight of the marker or a plain delay.
 * The paytable page fills its labels from the same two lists of values that the counter is checked
 * against at set-up.
 */
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/ui/Label.h"
#include "game/features/cascades/CascadeFeature.h"
#include "game/features/cascades/CascadingFreeGamesCounterController.h"
#include "game/features/cascades/CascadingFreeSpinBonus.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/MathModelRepository.h"
#include "game/slot/BonusController.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/Hold.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// Counts the cascades of each spin. When the cascades have won free spins, a marker with their number flies
// from the lit step, and the bonus waits for it.
class CascadingFreeGamesCounterFeature : public CascadeFeature {
public:
    void Initialize(SlotGame& argSlotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> argConfig) override {
        slotGame = &argSlotGame;
        config = std::static_pointer_cast<CascadingFreeGamesCounterFeatureConfig>(argConfig);
        slotGame->StateChanged.Add(this, &CascadingFreeGamesCounterFeature::SlotGameOnStateChanged);
        CascadesOf(*slotGame).OnStateChanged.Add(
            this, &CascadingFreeGamesCounterFeature::CascadingPaylineControllerOnOnStateChanged);

        controller = &Engine::Content::Copy(*config->ControllerPrefab, &slotGame->Host());
        controller->Initialize(config, slotGame->MachineName());
        // One hidden copy of the marker is made here and used again for each flight. Without a
        // prefab _marker stays null, and the bonus is held by SeqHoldBonus instead.
        if (config->BonusTriggerPrefab) {
            _marker = &Engine::Content::Copy(*config->BonusTriggerPrefab, &Host());
            _marker->SetActive(false);
        }
        // The base game's model names the model of its free spins, so the second list is compared
        // only if the first call finds that model.
        if (const auto spun = CompareWithAwards(config->BaseGameCounterValues, *mathModel))
            CompareWithAwards(config->FreeSpinsCounterValues, *spun);
        Activate();
    }

private:
    // Logs an error if the steps show other numbers than the backend awards. Returns the model of the free
    // spins.
    std::shared_ptr<SpinModel::MathModel> CompareWithAwards(const std::vector<int>& values,
                                                            const SpinModel::MathModel& model) const {
        const auto awards = MathModelExtensions::GetEvaluation<SpinModel::FreeSpinsCascadeEvaluation>(model);
        if (!awards || !awards->Bonuses) return nullptr;
        std::vector<int> awarded;
        // Builds one entry for each number of cascades. Awards of 10 spins for 3 cascades and 20
        // for 5 give {0, 0, 10} and then {0, 0, 10, 10, 20}: resize repeats the last value in the
        // gap, and the new last entry is overwritten. The awards have to come by rising number of
        // cascades, since a smaller number would cut entries off again.
        for (const auto& award : *awards->Bonuses) {
            const auto cascades = std::size_t(std::max(award->Cascades.value_or(1), 1));
            awarded.resize(cascades, awarded.empty() ? 0 : awarded.back());
            awarded.back() = award->SpinsAwarded.value_or(0);
        }
        // The lists have to agree in length too. A mismatch is only logged, and set-up goes on.
        if (awarded != values)
            Engine::LogError("The cascade counter shows other free spins than " + model.Id.value_or("") +
                             " awards");
        return MathModelRepository::GetMathModel(slotGame->MachineName(),
                                                 awards->MathModelIdToSpin.value_or(""));
    }

    void CascadingPaylineControllerOnOnStateChanged(PaylineControllerCascade::State state) {
        if (state == PaylineControllerCascade::State::CascadeBegin) controller->IncrementCascadeCount();
    }

    void SlotGameOnStateChanged(SlotGame::SlotStates state) {
        using enum SlotGame::SlotStates;
        if (state == Spinning) controller->DropCascadeCount(false);
        if (state != Bonus && state != Reset) return;
        // The old listener goes first, so entering Bonus twice with the same bonus does not start
        // two markers. At Reset, or with a bonus of another class, the cast gives null and nothing
        // is added.
        if (freeGamesBonus) freeGamesBonus->StateChanged.RemoveListenersOf(this);
        IBonus* const next = state == Bonus ? slotGame->BonusController().NextOrActiveBonus().Get() : nullptr;
        freeGamesBonus = dynamic_cast<CascadingFreeSpinBonus*>(next);
        if (freeGamesBonus)
            freeGamesBonus->StateChanged.Add(this,
                                             &CascadingFreeGamesCounterFeature::FreeGamesBonusOnStateChanged);
    }

    void FreeGamesBonusOnStateChanged(CascadingFreeSpinStates state) {
        using enum CascadingFreeSpinStates;
        // The bonus has already asked for its next state, but a pause at this moment still holds
        // that state back. Both routines therefore begin with a Hold. The marker can fly only from
        // a lit step, so without one the bonus just waits.
        if (state == PreIntro || state == PreRetriggering)
            StartRoutine(_marker && controller->GetCurrentPosition() ? SeqAnimateBonusTrigger(freeGamesBonus)
                                                                     : SeqHoldBonus(freeGamesBonus));
        if (state == Intro || state == Resetting) controller->SetFreeSpinMode(state == Intro);
        if (state == Spinning) controller->DropCascadeCount(false);
    }

    // The Hold lasts as long as the routine, so the bonus goes on once the delay is over. The
    // reference is passed by value because freeGamesBonus may change in the meantime.
    Engine::Routine SeqHoldBonus(Engine::Ref<CascadingFreeSpinBonus> bonus) {
        const Hold untilShown(*bonus);
        co_await Engine::Seconds(config->PreBonusDelay);
    }

    Engine::Routine SeqAnimateBonusTrigger(Engine::Ref<CascadingFreeSpinBonus> bonus) {
        Hold untilArrived(*bonus);
        // The starting point and the number both come from the lit step, so they are read before
        // DropCascadeCount puts the steps out.
        const Engine::Vector from = controller->GetCurrentPosition()->WorldPosition();
        const Engine::Vector to = controller->GetTargetPosition()->WorldPosition();
        _marker->SetActive(true);
        if (auto* label = _marker->GetInChildren<Engine::Label>())
            label->SetText(ToText(controller->GetCurrentCount()));
        controller->DropCascadeCount(true);

        const float duration = config->BonusTriggerPrefabTime;
        // The curve is read at the share of the time that has passed: with a time of 0.5 and 0.25
        // flown, that is 0.5, and a straight curve puts the marker halfway. A time of 0 skips the
        // loop, so nothing is divided by zero.
        for (float flown = 0; flown < duration; flown += Engine::Time().delta) {
            _marker->SetWorldPosition(
                from + (to - from) * config->BonusTriggerPrefabTrajectory.Evaluate(flown / duration));
            co_await Engine::NextFrame();
        }
        // Released before the last delay, so the bonus goes on while the marker still rests at its
        // target.
        untilArrived.Release();
        co_await Engine::Seconds(config->PostBonusTriggerDelay);
        _marker->SetActive(false);
    }

    Engine::Ref<SlotGame> slotGame;
    std::shared_ptr<CascadingFreeGamesCounterFeatureConfig> config;
    Engine::Ref<CascadingFreeGamesCounterController> controller;
    Engine::Ref<CascadingFreeSpinBonus> freeGamesBonus;
    Engine::Ref<Engine::SceneObject> _marker;
};
DESCRIBED(CascadingFreeGamesCounterFeature, Engine::Component);

static const FeatureMappingAttribute<CascadingFreeGamesCounterFeatureConfig, CascadingFreeGamesCounterFeature>
    cascadeCounterMapping;

// Shows how many cascades win how many free spins, with a row for each step that wins any.
class CascadingFreeSpinsCounterPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        const auto config = GetFeatureConfig<CascadingFreeGamesCounterFeatureConfig>();
        if (!config) return;
        FillRows(config->BaseGameCounterValues, BaseGameCascadeCount, BaseGameAwardedGameCount);
        FillRows(config->FreeSpinsCounterValues, FreeSpinsCascadeCount, FreeSpinsAwardedGameCount);
    }

private:
    static void FillRows(const std::vector<int>& values, const Labels& cascades, const Labels& awards) {
        const std::size_t rows = std::min(cascades.size(), awards.size());
        // Steps without an award use up no row, so step and row run apart: {0, 0, 10, 15} fills
        // the first row with 3 and 10, and the second with 4 and 15. Steps beyond the shorter list
        // of labels are dropped, and spare labels keep their text.
        for (std::size_t step = 0, row = 0; step < values.size() && row < rows; ++step) {
            if (values[step] == 0) continue;
            cascades[row]->SetText(ToText(step + 1));
            awards[row++]->SetText(ToText(values[step]));
        }
    }

    Labels BaseGameCascadeCount, BaseGameAwardedGameCount, FreeSpinsCascadeCount, FreeSpinsAwardedGameCount;
    AUTHORED(CascadingFreeSpinsCounterPaytablePage, BaseGameCascadeCount, BaseGameAwardedGameCount,
             FreeSpinsCascadeCount, FreeSpinsAwardedGameCount)
};
DESCRIBED(CascadingFreeSpinsCounterPaytablePage, BasePaytablePage);

}  // namespace Slots
