#include "game/services/analytics/VantorPaymentAnalytics.h"

#include "game/services/analytics/AnalyticContext.h"
#include "model/analytics.model.v2.h"

namespace lumaro {

Ptr<v2::AnalyticsContextTO> VantorPaymentAnalytics::ContextTO() const {
  auto record = New<v2::AnalyticsContextTO>();
  record->client = context->Client;
  record->session = context->Session;
  record->server = context->Server;
  record->application = context->Application;
  return record;
}

}  // namespace lumaro
