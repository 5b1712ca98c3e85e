#pragma once
#include "engine/platform/PlatformServices.h"

namespace lumaro {

struct VideoAdShownEvent {};     // it has been handed to the provider
struct VideoAdDepletedEvent {};  // it is used up, and another may be loaded
struct VideoAdPaidRevenueEvent {
  Ads::Revenue ImpressionData;
};

}  // namespace lumaro
