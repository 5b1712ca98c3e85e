#pragma once
#include "core/injection/DiLifecycle.h"
#include "core/tasks/Task.h"
#include "engine/platform/PlatformServices.h"
#include "model/config.fwd.h"

namespace lumaro {

class IBackButton;

// Drives the platform's SDK of the help centre, whose pages lie in front of the game. While one is open, the back key
// belongs to the SDK. Without an SDK it never becomes enabled.
class ZendeskHelper final : public Object, public IDiDestroyedHandler {
 public:
  // Again after each Clean. `roosters` gets a text for each request that has new answers: its id and how many.
  // The token is the player's identity at the help centre. It stands in no log line.
  Task<> SetUp(Callback<std::vector<std::string>> roosters, std::string zendeskUserToken);
  void Clean();
  bool IsEnabled() const { return isEnabled; }

  void SetInvisibleCustomFields(const std::map<std::int64_t, std::string>& playerInfo);
  void OpenSupportPanel(Callback<> onClose);  // calls back at once when nothing can be opened
  void OpenHelpCenter();
  void ForceClose();               // before the session restarts
  void ClearLocalStoredAccount();  // another player has signed in on this device

  void OnDiDestroyed() override { Clean(); }

 private:
  void Pause();
  void Resume();
  void GetRequestUpdatesCallback(const std::vector<SupportSdk::Update>& updates);
  std::string HelpCentreLocale() const;

  Inject<IBackButton> backButton;
  Inject<config::GameConfig> gameConfig;

  Callback<std::vector<std::string>> tellRoosters;
  Callback<> onCloseCallback;
  int setUps = 0;  // counts SetUp and Clean, so that a set-up notices that it is out of date
  bool exists = false, isEnabled = false, isOpen = false;
};

}  // namespace lumaro
