#include "game/services/notifications/NotificationService.h"

#include "model/common.notification.commands.h"

namespace lumaro {

const EnumInfo& NotificationService::RpcEnumType() const { return common::notification::commands::RpcType_info; }

}  // namespace lumaro
