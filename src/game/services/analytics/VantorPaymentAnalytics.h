#pragma once
#include "game/services/payments/service/PaymentService.h"

namespace lumaro {

class AnalyticContext;

// Lets the server report a purchase in the session in which the game reports all else.
class VantorPaymentAnalytics final : public Object, public payments::IPaymentAnalytics {
 public:
  Ptr<payment::commands::AnalyticsContextTO> ContextTO() const override;

 private:
  Inject<AnalyticContext> context;
};

}  // namespace lumaro
