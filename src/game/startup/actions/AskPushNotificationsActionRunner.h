#pragma once
#include "game/services/actions/BaseActionRunner.h"

namespace lumaro {

class AskPushNotificationHandling;

// Asks for permission to show notifications, and ends when the player has answered. An AutoPlay start never asks.
class AskPushNotificationsActionRunner final : public BaseActionRunner<config::AskPushNotificationsAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<AskPushNotificationHandling> askPushNotificationHandling;
};

}  // namespace lumaro
