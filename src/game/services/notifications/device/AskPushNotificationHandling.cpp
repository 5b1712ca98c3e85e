#include "game/services/notifications/device/AskPushNotificationHandling.h"

#include "core/text/ParseNumber.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "game/services/notifications/device/LumaroNotificationsService.h"
#include "game/ui/input/InteractionLock.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"
#include "model/vantor.commands/profile.h"

namespace lumaro {

Task<> AskPushNotificationHandling::AskPermission(bool showNativeDialog) {
  InteractionLock lock;
  if (gameConfig->FtueConfig && gameConfig->FtueConfig->blockInteractionsDuringPushNotificationPrompt)
    lock = InteractionLock(*eventBus, "AskingPushPermission");
  Logger::InfoCh(kNotificationsChannel, "AskPushNotificationHandling.AskPermission()");

  const Ref<PlatformNotifications> system = notificationsService->PlatformNotifications();
  const Ptr<PlatformNotificationChannel> channel = LumaroNotificationsService::DefaultChannel();
  if (system && channel) co_await system->Enable(channel, /*showTip=*/showNativeDialog);
  SavePromptedTime();
  IncrementNativePromptedCount();

  const bool isEnabled = notificationsService->IsDefaultChannelEnabled();
  Logger::InfoCh(
      kNotificationsChannel, "PlatformNotifications permission request finished, pushNotificationsEnabled:", isEnabled);
  if (isEnabled) SetAcceptedFlag();
}

void AskPushNotificationHandling::SetAcceptedFlag() {
  config::FtueFlag* flag =
      gameConfig->FtueConfig ? gameConfig->FtueConfig->notificationPermissionAcceptedFlag() : nullptr;
  if (!flag) return;
  auto audit = New<vantor::commands::SetFtueFlag_VexorAudit>(gameConfig->Root());
  audit->set_Flag(flag);
  audit->Value = true;
  client->Execute(audit);
  if (auto* gameService = comms->Services().GetService<WriteAccessGameService>()) gameService->Flush();
}

void AskPushNotificationHandling::SavePromptedTime() {
  prefs->SetString(LastPromptedPerfKey, Concat(gameClock->DeviceClock().Now().UnixMilliseconds()));
  prefs->Save();
}

DateTime AskPushNotificationHandling::GetPromptedTime() const {
  const std::string stored = prefs->GetString(LastPromptedPerfKey, "0");
  return DateTime::FromUnixMilliseconds(ParseNumber<std::int64_t>(stored).value_or(0));
}

}  // namespace lumaro
