#include "game/services/payments/PaymentErrors.h"

#include "core/collections/ListQueries.h"

namespace lumaro::payments {

AggregatedPaymentErrors::AggregatedPaymentErrors(std::vector<Ref<IErrorIncident>> errors)
    : PaymentSystemError(
          PaymentResponseCode::MultipleErrors, "Multiple Errors", "See individual errors for explanation"),
      Errors(std::move(errors)) {}

bool AggregatedPaymentErrors::AreAllErrorsTheSame(PaymentResponseCode responseCode) const {
  return !Exists(Errors, [&](const Ref<IErrorIncident>& error) { return error->ErrorCode() != int(responseCode); });
}

Ref<IErrorIncident> Combined(std::vector<Ref<IErrorIncident>> errors) {
  if (errors.empty()) return nullptr;
  if (errors.size() == 1) return errors[0];
  return New<AggregatedPaymentErrors>(std::move(errors));
}

}  // namespace lumaro::payments
