#pragma once
#include "net/batching/BatchingService.h"

namespace lumaro {

// The client of the service that keeps topics, and sends notifications to phones. Its pushes are the manager's.
class NotificationService : public net::BatchingService {
 public:
  static constexpr const char* SERVICE_NAME = "notificationservice";
  explicit NotificationService(Ref<ISynchronizedClock> serverClock) : BatchingService(std::move(serverClock)) {}
  std::string ServiceName() const override { return SERVICE_NAME; }
  const EnumInfo& RpcEnumType() const override;
};

}  // namespace lumaro
