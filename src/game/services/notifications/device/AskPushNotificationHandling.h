#pragma once
#include "core/storage/PrefsStorage.h"
#include "logic/Systems.h"
#include "net/hub/GameClock.h"

namespace lumaro {

class CommsBootstrap;
class LumaroNotificationsService;

// Asks the operating system for permission to show notifications. The device stores when and how often the player was
// asked. The requirement RequirePushNotificationPermission decides whether the player may be asked again.
class AskPushNotificationHandling final : public Object {
 public:
  static constexpr const char* LastPromptedPerfKey = "notifsLastRequest";
  static constexpr const char* PromptedCountPerfKey = "notifsRequestedCount";

  // Ends when the player has answered. A refusal is not an error, and also counts as a question.
  Task<> AskPermission(bool showNativeDialog);

  void SavePromptedTime();
  DateTime GetPromptedTime() const;  // in the device's time; 1970 if the player was never asked
  void IncrementNativePromptedCount() { prefs->SetInt(PromptedCountPerfKey, GetPromptedCount() + 1); }
  int GetPromptedCount() const { return prefs->GetInt(PromptedCountPerfKey, 0); }

 private:
  void SetAcceptedFlag();

  Inject<CommsBootstrap> comms;
  Inject<config::GameConfig> gameConfig;
  Inject<EventBus> eventBus;
  Inject<IGameClock> gameClock;
  Inject<IPrefsStorage> prefs;
  Inject<logic::VexorLegacyClient> client;
  Inject<LumaroNotificationsService> notificationsService;
};

}  // namespace lumaro
