#pragma once
#include "game/services/analytics/EventStructure.h"
#include "model/analyticsproxy.commands.v2.fwd.h"
#include "model/analyticsproxy.commands.v3.fwd.h"

namespace lumaro {

inline constexpr const char* kAnalyticsProxyService = "analyticsproxyservicev2";  // takes both models

// What the queue, the sender and the logger need to know of an event model.
struct ProxyModelV2 {
  using Event = v2::AnalyticsEventBaseTO;
  using Request = analyticsproxy::commands::v2::SendAnalyticEventReq;
  using Response = analyticsproxy::commands::v2::SendAnalyticEventResp;
  static constexpr int kWarnThreshold = 0;  // never warns
};

struct ProxyModelV3 {
  using Event = v3::AnalyticsEventBaseTO;
  using Request = analyticsproxy::commands::v3::SendAnalyticEventReq;
  using Response = analyticsproxy::commands::v3::SendAnalyticEventResp;
  static constexpr int kWarnThreshold = 3;  // failed events; the sender warns once, when they reach it
};

}  // namespace lumaro
