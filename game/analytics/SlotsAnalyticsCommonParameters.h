#pragma once

#include <cstdint>
#include <string>

#include "game/analytics/AnalyticsEvent.h"

namespace Slots {

namespace SpinModel {
struct SpinResult;
}
enum class IAPAction;
enum class IAPEntryPoint;
struct IAPStoreItem;
struct RewardTileCategoryInformation;
struct RewardTileOfferInformation;

// The sets of values that several reports have in common. Each adds to the event, and returns it.
namespace SlotsAnalyticsCommonParameters {

inline constexpr std::size_t ParamValueLengthLimit = 512;  // to which the text of an error is cut

AnalyticsEvent& AddCommonParameters(AnalyticsEvent& analyticsEvent);  // who plays, and where

// By which names he is known: SlotsAnalyticsCommonParametersUser.cpp.
AnalyticsEvent& AddUserParameters(AnalyticsEvent& analyticsEvent);
// All about one spin: SlotsAnalyticsCommonParametersSpin.cpp.
AnalyticsEvent& AddSpinParameters(AnalyticsEvent& analyticsEvent, const SpinModel::SpinResult& spinResult,
                                  std::int64_t xpFromSpin, bool allReelsMatch, bool isFreeSpinning,
                                  const std::string& spinTrackId);

AnalyticsEvent& AddIAPParameters(AnalyticsEvent& analyticsEvent, IAPAction iapAction,
                                 IAPEntryPoint entryPoint, const std::string& shortCode,
                                 const IAPStoreItem* storeItem);

AnalyticsEvent& AddRealWorldRewardStoreParamters(AnalyticsEvent& analyticsEvent);
AnalyticsEvent& AddRealWorldRewardCategoryParamters(AnalyticsEvent& analyticsEvent,
                                                    const RewardTileCategoryInformation& category);
AnalyticsEvent& AddRealWorldRewardItemParamters(AnalyticsEvent& analyticsEvent,
                                                const RewardTileOfferInformation& item);

}  // namespace SlotsAnalyticsCommonParameters
}  // namespace Slots
