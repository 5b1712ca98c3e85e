#pragma once
#include "model/payment.commands.h"
#include "model/vantor.commands/session.fwd.h"
#include "net/batching/AbstractRpcService.h"
#include "net/hub/RpcServices.h"

namespace lumaro::payments {

namespace calls = kestrun::payment::commands;

// The current analytics context, for the server's own reports about a purchase.
class IPaymentAnalytics {
 public:
  virtual ~IPaymentAnalytics() = default;
  virtual Ptr<kestrun::analytics::model::v2::AnalyticsContextTO> ContextTO() const = 0;  // may be null
};

// The same for version 3 of the analytics model.
class IPaymentAnalyticsV3 {
 public:
  virtual ~IPaymentAnalyticsV3() = default;
  virtual Ptr<kestrun::analytics::model::v3::AnalyticsContextTO> ContextTO() const = 0;  // may be null
};

// The client of the server's payment service. Unlike with other services, an error here does not end the connection.
class PaymentService final
    : public net::AbstractRpcService<calls::BatchRequestHeader, calls::BatchResponseHeader, calls::RequestHeader,
                                     calls::ResponseHeader> {
 public:
  PaymentService(Ref<ISynchronizedClock> serverClock, Ref<IPaymentAnalytics> analytics)
      : AbstractRpcService(std::move(serverClock)), paymentAnalytics(std::move(analytics)) {}
  void SetAnalytics(Ref<IPaymentAnalytics> source) { paymentAnalytics = std::move(source); }
  void SetAnalytics(Ref<IPaymentAnalyticsV3> source) { paymentAnalyticsV3 = std::move(source); }

  std::string ServiceName() const override { return "paymentservice"; }
  const EnumInfo& RpcEnumType() const override { return calls::RpcType_info; }
  bool IsOnline() const;  // the game is connected and logged in
  bool IsMocked() const { return Parent().IsMocked(); }

 private:
  void PopulateBatchRequestHeader(calls::BatchRequestHeader& header) override;
  void ReceivedBatchRespError(const net::RpcError& error) override;

  Ref<IPaymentAnalytics> paymentAnalytics;
  Ref<IPaymentAnalyticsV3> paymentAnalyticsV3;
};

}  // namespace lumaro::payments
