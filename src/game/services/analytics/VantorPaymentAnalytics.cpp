#include "game/services/analytics/VantorPaymentAnalytics.h"

#include "game/services/analytics/AnalyticContext.h"
#include "model/payment.commands.h"

namespace lumaro {

Ptr<payment::commands::AnalyticsContextTO> VantorPaymentAnalytics::ContextTO() const {
  auto record = New<payment::commands::AnalyticsContextTO>();
  record->client = context->Client;
  record->session = context->Session;
  record->server = context->Server;
  record->application = context->Application;
  return record;
}

}  // namespace lumaro
