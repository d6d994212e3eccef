#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Curve.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

class RetrievalIdentifier;
class VedozOvAzazovBonusDialogEnd;
class VedozOvAzazovBonusWheelWedge;

// The sounds of the wheel above the reels, by their ids.
class VedozOvAzazovBonusAudioConfig : public BaseMachineConfig {
public:
    using Sound = std::string;
    Sound TransitionIn, WaitForUserInput, WheelSpinning, CollectOverlayBackground, CollectButtonClicked;
    std::vector<Sound> TierWedgeHits, TierPayouts;

    AUTHORED(VedozOvAzazovBonusAudioConfig, TransitionIn, WaitForUserInput, WheelSpinning, TierWedgeHits,
             TierPayouts, CollectOverlayBackground, CollectButtonClicked)
};

// How the wheel above the reels looks and turns. Its wedges belong to tiers, depending on what they pay.
// Times are in seconds.
class VedozOvAzazovBonusConfig : public BaseMachineConfig {
public:
    // Returns the entry of the lowest tier that includes this reward, or an empty one if it is beyond all
    // tiers.
    template <class T>
    T GetObjectByRewardTier(const std::vector<T>& collection, int reward) const {
        for (std::size_t tier = 0; tier < _tierMaxRewards.size() && tier < collection.size(); ++tier)
            if (_tierMaxRewards[tier] >= reward) return collection[tier];
        return {};
    }

    std::shared_ptr<VedozOvAzazovBonusAudioConfig> AudioConfig =
        std::make_shared<VedozOvAzazovBonusAudioConfig>();
    std::vector<Engine::Ref<VedozOvAzazovBonusWheelWedge>> PrefabWedges;
    Engine::Ref<VedozOvAzazovBonusDialogEnd> DialogEnd;

    Engine::Curve SpinHitchCurve, SpinCurve, SpinLandingCurve;
    float TimeToSpinHtich = 0, TimeToSpinWheel = 0, TimeToLand = 0, WaitTimeAfterWheelSpin = 1.5f;
    int WheelRotationsBeforeStop = 0;
    // Before it settles, the wheel misses its wedge by the width of one, divided by a random number between
    // 1 and this maximum.
    float WheelLandingOffsetMax = 1;

    int BigWinMinMultiplier = 10, MegaWinMinMultiplier = 20, EpicWinMinMultiplier = 100;
    std::shared_ptr<RetrievalIdentifier> BigWinRetrievalIdentifier;

private:
    std::vector<int> _tierMaxRewards;

    AUTHORED(VedozOvAzazovBonusConfig, AudioConfig, PrefabWedges, DialogEnd, SpinHitchCurve, SpinCurve,
             SpinLandingCurve, TimeToSpinHtich, TimeToSpinWheel, TimeToLand, WaitTimeAfterWheelSpin,
             WheelRotationsBeforeStop, WheelLandingOffsetMax, BigWinMinMultiplier, MegaWinMinMultiplier,
             EpicWinMinMultiplier, BigWinRetrievalIdentifier, _tierMaxRewards)
};

}  // namespace Slots
