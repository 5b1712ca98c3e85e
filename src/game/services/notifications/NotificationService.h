#pragma once
#include "net/batching/BatchingService.h"

namespace lumaro {

// The client of the service for topics and for push notifications on phones. NotificationManager receives its push
// messages.
class NotificationService : public net::BatchingService {
 public:
  static constexpr const char* SERVICE_NAME = "notificationservice";
  explicit NotificationService(Ref<ISynchronizedClock> serverClock) : BatchingService(std::move(serverClock)) {}
  std::string ServiceName() const override { return SERVICE_NAME; }
  const EnumInfo& RpcEnumType() const override;
};

}  // namespace lumaro
