#pragma once
#include "engine/app/PlatformServices.h"

namespace lumaro {

struct VideoAdShownEvent {};     // the ad was passed to the provider
struct VideoAdDepletedEvent {};  // the ad is over, and the next one can be loaded
struct VideoAdPaidRevenueEvent {
  Ads::Revenue ImpressionData;
};

}  // namespace lumaro
