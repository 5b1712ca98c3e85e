#include "game/services/payments/service/PaymentService.h"

#include "game/services/payments/IAPLog.h"
#include "model/analytics.model.v3.h"
#include "model/vantor.commands/session.h"
#include "net/hub/RpcServices.h"

namespace lumaro::payments {

bool PaymentService::IsOnline() const {
  const net::Authentication* authentication = Parent().Authentication();
  return Parent().IsOnline() && authentication && !authentication->Ticket().empty();
}

void PaymentService::PopulateBatchRequestHeader(calls::BatchRequestHeader& header) {
  if (paymentAnalytics) header.analyticsContext = paymentAnalytics->ContextTO();
  if (paymentAnalyticsV3) header.analyticsContextV3 = paymentAnalyticsV3->ContextTO();
}

void PaymentService::ReceivedBatchRespError(const net::RpcError& error) {
  IAPLog::Debug(error.code, "Rpc failed", error.message);
}

}  // namespace lumaro::payments
