#pragma once
#include "game/services/payments/service/PaymentService.h"

namespace lumaro {

class AnalyticContext;

// Gives the server the current analytics session, so that it can add the purchases that it reports to this session.
class VantorPaymentAnalytics final : public Object, public payments::IPaymentAnalytics {
 public:
  Ptr<kestrun::analytics::model::v2::AnalyticsContextTO> ContextTO() const override;

 private:
  Inject<AnalyticContext> context;
};

}  // namespace lumaro
