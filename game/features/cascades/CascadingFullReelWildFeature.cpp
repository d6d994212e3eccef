/*
 * Places tall wilds on reels that a cascade has emptied and keeps those reels locked until they
 * have a win. The feature follows the payline controller: Begin clears what the last spin left,
 * CascadeDestroyDone_2 looks for empty reels and tries the configured patterns, and
 * CascadeWinsDone unlocks. While new wilds appear, a routine holds the controller. listWildReels
 * carries the filled reels over to the next cascade, and listCreatedSymbols hands the new wilds to
 * the routine. The paytable pages at the end only pass on pictures from the configs.
 */
#include <limits>
#include <ranges>

#include "engine/object/Described.h"
#include "engine/render/Picture.h"
#include "game/audio/AudioManager.h"
#include "game/features/cascades/CascadeFeature.h"
#include "game/reels/CascadingReelWindowConfig.h"
#include "game/reels/cascading/CascadingReelManager.h"
#include "game/reels/cascading/CascadingSymbolPresentation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/Hold.h"
#include "game/wins/paytable/SlideshowPaytablePage.h"

namespace Slots {

// A wild as tall as the window, and the reels that have to be empty for it.
struct MatchPatternDesc {
    std::string SymbolName;
    // Reels count from 0, and the wild covers SymbolWidth of them starting at OriginReelIndex:
    // index 1 with width 2 takes reels 1 and 2.
    int OriginReelIndex = 0, SymbolWidth = 1;
    std::string ShowAudioEvent;
    int ShowAudioEventPriority = 0;  // if a spin gets several wilds, the highest one sounds
};
BOOST_DESCRIBE_STRUCT(MatchPatternDesc, (),
                      (SymbolName, OriginReelIndex, SymbolWidth, ShowAudioEvent, ShowAudioEventPriority))

class CascadingFullReelWildFeatureConfig : public BaseMachineConfig {
public:
    std::vector<MatchPatternDesc> Patterns;  // the first pattern that fits gets the reels
    std::vector<std::shared_ptr<Engine::Picture>> PaytableSlideShowSprites;

    AUTHORED(CascadingFullReelWildFeatureConfig, Patterns, PaytableSlideShowSprites)
};
DESCRIBED(CascadingFullReelWildFeatureConfig, BaseMachineConfig);

class CascadingFullWildSymbolPresentation : public CascadingSymbolPresentation {};
DESCRIBED(CascadingFullWildSymbolPresentation, CascadingSymbolPresentation);

// Fills reels that a cascade has emptied with tall wilds, by the same rules as the backend. Such a reel stays
// locked until its wild takes part in a win.
class CascadingFullReelWildFeature : public CascadeFeature {
public:
    void Initialize(SlotGame& argSlotGame, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig> argConfig) override {
        slotGame = &argSlotGame;
        config = std::static_pointer_cast<CascadingFullReelWildFeatureConfig>(argConfig);
        cascadingPaylineController = &CascadesOf(argSlotGame);
        // The feature needs a machine with this kind of reel manager, since big symbols and locked
        // reels are handled through it.
        cascadingReelManager = dynamic_cast<CascadingReelManager*>(argSlotGame.ReelManager().Get());
        // TryToPlaceSymbol uses these numbers as indexes without a test, so a bad pattern has to
        // fail here. On 5 reels, index 3 with width 2 ends at 5 and passes, while index 4 with
        // width 2 ends at 6 and throws.
        for (const MatchPatternDesc& pattern : config->Patterns)
            if (pattern.OriginReelIndex < 0 || pattern.SymbolWidth < 1 ||
                pattern.OriginReelIndex + pattern.SymbolWidth > cascadingReelManager->ReelCount())
                throw std::runtime_error("A pattern of " + pattern.SymbolName + " lies outside of the reels");
        cascadingPaylineController->OnStateChanged.Add(
            this, &CascadingFullReelWildFeature::OnCascadingPaylineControllerStateChanged);
        Activate();
    }

private:
    void OnCascadingPaylineControllerStateChanged(PaylineControllerCascade::State state) {
        using enum PaylineControllerCascade::State;
        if (!IsActive()) return;
        if (state == CascadeDestroyDone_2) CreateWildSymbols();
        if (state == CascadeWinsDone) UnlockReels();
        if (state != Begin) return;
        listWildReels.clear();
        _showAudioEventName.clear();
        // Starts below the usual priorities, so that the first wild sets the sound even if its
        // priority is negative.
        _showAudioEventPriority = std::numeric_limits<int>::min();
    }

    void CreateWildSymbols() {
        // Takes out the reels filled by the last call and leaves the list empty for those filled
        // now. This happens even if nothing is placed, so a reel is barred for one cascade and can
        // be filled again after the next.
        const std::vector<int> barred = std::exchange(listWildReels, {});
        std::vector<bool> available;
        // One flag is added for each reel, so the size of the list so far is the index of the reel
        // being tested. An empty name means an empty place. Only the first 3 rows count, and a
        // reel with fewer rows is tested in full.
        for (const auto& rows : cascadingReelManager->GetReelWindow())
            available.push_back(std::ranges::count(barred, std::ssize(available)) == 0 &&
                                std::ranges::all_of(rows | std::views::take(3), &std::string::empty));
        for (const MatchPatternDesc& pattern : config->Patterns) TryToPlaceSymbol(available, pattern);
        if (!listWildReels.empty()) StartRoutine(SeqCreateWildSymbols());
    }

    // A pattern gets all of its reels or none, and takes them so that later patterns cannot
    // overlap. Say the first pattern covers reels 1 and 2 and the second only reel 2: if both
    // reels are empty, the first is placed and the second finds no room. If reel 1 is not
    // available, the second gets reel 2.
    void TryToPlaceSymbol(std::vector<bool>& available, const MatchPatternDesc& pattern) {
        const auto reels =
            std::views::iota(pattern.OriginReelIndex, pattern.OriginReelIndex + pattern.SymbolWidth);
        if (!std::ranges::all_of(reels, [&](int reel) -> bool { return available[std::size_t(reel)]; }))
            return;
        for (const int reel : reels) {
            available[std::size_t(reel)] = false;
            listWildReels.push_back(reel);
        }
        Symbol* symbol = cascadingReelManager->GetSymbolInstance(pattern.SymbolName);
        cascadingReelManager->PlaceBigSymbol(pattern.OriginReelIndex, symbol);
        // A wild is placed on its origin reel even if it is wider, so that is the reel to lock.
        cascadingReelManager->GetReel(pattern.OriginReelIndex)->SetIsLocked(true);
        if (auto* shown = symbol->Get<CascadingSymbolPresentation>()) listCreatedSymbols.emplace_back(shown);
        // Only a higher priority takes over the sound, so among equals the first wild keeps it:
        // with 5, 5 and 7 it passes from the first straight to the third.
        if (pattern.ShowAudioEventPriority <= _showAudioEventPriority) return;
        _showAudioEventName = pattern.ShowAudioEvent;
        _showAudioEventPriority = pattern.ShowAudioEventPriority;
    }

    // The new wilds stay invisible for a frame, until their animators have moved them to their starting
    // points.
    Engine::Routine SeqCreateWildSymbols() {
        // Lasts until the routine ends, so the controller waits for the hidden frame and for the
        // animations below.
        const Hold untilShown(*cascadingPaylineController);
        if (!_showAudioEventName.empty())
            AudioManager::Instance()->TriggerThemedOneShot("symbol", slotGame->MachineName(),
                                                           _showAudioEventName);
        for (const auto& wild : listCreatedSymbols) {
            wild->Show();
            wild->EnableRenderers(false);
        }
        co_await Engine::NextFrame();
        for (const auto& wild : listCreatedSymbols) wild->EnableRenderers(true);
        // The exchange empties the member for the next cascade, while the loop keeps its own list.
        // The wilds are awaited in turn, which takes as long as the slowest of them. One that has
        // gone or become inactive is passed over, because its animation might never complete.
        for (const auto& wild : std::exchange(listCreatedSymbols, {}))
            while (wild && wild->Host().IsActive() && !wild->IsAnimationComplete())
                co_await Engine::NextFrame();
    }

    // Unlocks every reel with a winning symbol, including reels that were filled by earlier cascades.
    void UnlockReels() {
        // Indexed by reel, so it needs an entry for each one; an empty entry means that the reel
        // had no part in a win.
        const auto winning = cascadingPaylineController->GetCurrentCascadeWinningSymbolList();
        for (const auto& reel : cascadingReelManager->Children())
            if (!winning[reel->Index()].empty()) reel->SetIsLocked(false);
    }

    Engine::Ref<SlotGame> slotGame;
    std::shared_ptr<CascadingFullReelWildFeatureConfig> config;
    Engine::Ref<CascadingReelManager> cascadingReelManager;
    Engine::Ref<PaylineControllerCascade> cascadingPaylineController;
    std::vector<int> listWildReels;  // filled after the last cascade; they get no new wild after the next one
    std::vector<Engine::Ref<CascadingSymbolPresentation>> listCreatedSymbols;
    std::string _showAudioEventName;
    int _showAudioEventPriority = 0;
};
DESCRIBED(CascadingFullReelWildFeature, Engine::Component);

static const FeatureMappingAttribute<CascadingFullReelWildFeatureConfig, CascadingFullReelWildFeature>
    fullReelWildMapping;

// ---- Paytable pages ----

class CascadingFullReelWildsPaytablePage : public SlideshowPaytablePage {
    // Without the feature's config the slideshow gets an empty list.
    Sprites GetSprites(SlotGame&) const override {
        const auto config = GetFeatureConfig<CascadingFullReelWildFeatureConfig>();
        return config ? config->PaytableSlideShowSprites : Sprites();
    }
};
DESCRIBED(CascadingFullReelWildsPaytablePage, SlideshowPaytablePage);

class CascadingReelsPaytablePage : public SlideshowPaytablePage {
    // These pictures come from the machine's own window config and not from that of a feature. A
    // machine without one gets an empty list here too.
    Sprites GetSprites(SlotGame& slotGame) const override {
        const auto& config = slotGame.Config()->CascadingReelWindowConfig();
        return config ? config->PaytableSlideShowSprites() : Sprites();
    }
};
DESCRIBED(CascadingReelsPaytablePage, SlideshowPaytablePage);

}  // namespace Slots
