#pragma once
#include "game/services/actions/BaseActionRunner.h"
#include "model/config/onboarding.fwd.h"

namespace lumaro {

class AskPushNotificationHandling;

// Asks for the permission to show notifications, and waits for the player's answer. With the start-up type AutoPlay it
// never asks.
class AskPushNotificationsActionRunner final : public BaseActionRunner<config::AskPushNotificationsAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<AskPushNotificationHandling> askPushNotificationHandling;
};

}  // namespace lumaro
