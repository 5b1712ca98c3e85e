#pragma once
#include "game/services/analytics/EventStructure.h"
#include "model/analyticsproxy.commands.v2.fwd.h"
#include "model/analyticsproxy.commands.v3.fwd.h"

namespace lumaro {

inline constexpr const char* kAnalyticsProxyService = "analyticsproxyservicev2";  // accepts both models

// The properties of an event model that the queue, the sender and the logger need.
struct ProxyModelV2 {
  using Event = v2::AnalyticsEventBaseTO;
  using Request = analyticsproxy::commands::v2::SendAnalyticEventReq;
  using Response = analyticsproxy::commands::v2::SendAnalyticEventResp;
  static constexpr int kWarnThreshold = 0;  // no warning
};

struct ProxyModelV3 {
  using Event = v3::AnalyticsEventBaseTO;
  using Request = analyticsproxy::commands::v3::SendAnalyticEventReq;
  using Response = analyticsproxy::commands::v3::SendAnalyticEventResp;
  static constexpr int kWarnThreshold = 3;  // the sender warns once, when this many events have failed
};

}  // namespace lumaro
