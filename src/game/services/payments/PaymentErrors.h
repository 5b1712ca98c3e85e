#pragma once
#include "core/objects/ErrorIncident.h"
#include "game/services/payments/PaymentResponseCode.h"

namespace lumaro::payments {

// An error whose code is a PaymentResponseCode.
class PaymentError : public ErrorIncident {
 public:
  PaymentError(PaymentResponseCode code, std::string friendlyMessage, std::string debugMessage = {})
      : ErrorIncident(int(code), std::move(friendlyMessage), std::move(debugMessage)) {}
  PaymentResponseCode Code() const { return PaymentResponseCode(ErrorCode()); }
};

// A failure of the payment system or of the payment service.
class PaymentSystemError : public PaymentError {
 public:
  using PaymentError::PaymentError;
};

// A failure of an app store.
class PaymentsPlatformError final : public PaymentError {
 public:
  using PaymentError::PaymentError;
};

class AggregatedPaymentErrors final : public PaymentSystemError {
 public:
  explicit AggregatedPaymentErrors(std::vector<Ref<IErrorIncident>> errors);
  bool AreAllErrorsTheSame(PaymentResponseCode responseCode) const;
  const std::vector<Ref<IErrorIncident>> Errors;
};

// Passes an error from the steps of a payment to the operation that reports it to its caller.
class PaymentFailure final : public Error {
 public:
  explicit PaymentFailure(Ref<IErrorIncident> incident)
      : Error(incident->FriendlyMessage()), Incident(std::move(incident)) {}
  PaymentFailure(PaymentResponseCode code, std::string friendlyMessage, std::string debugMessage = {})
      : PaymentFailure(New<PaymentSystemError>(code, std::move(friendlyMessage), std::move(debugMessage))) {}
  PaymentResponseCode Code() const { return PaymentResponseCode(Incident->ErrorCode()); }
  Ref<IErrorIncident> Incident;
};

inline PaymentFailure StoreFailure(PaymentResponseCode code, std::string friendlyMessage,
                                   std::string debugMessage = {}) {
  return PaymentFailure(New<PaymentsPlatformError>(code, std::move(friendlyMessage), std::move(debugMessage)));
}

// Returns null for no errors, the error itself for one, and an AggregatedPaymentErrors for several.
Ref<IErrorIncident> Combined(std::vector<Ref<IErrorIncident>> errors);

}  // namespace lumaro::payments
