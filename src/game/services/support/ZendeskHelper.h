#pragma once
#include "core/injection/DiLifecycle.h"
#include "core/tasks/Task.h"
#include "engine/app/PlatformServices.h"
#include "model/config/game.fwd.h"

namespace lumaro {

class IBackButton;

// Uses the platform's SDK for the help centre, whose pages cover the game. While a page is open, the SDK receives the
// back key. Without an SDK, this class is never enabled.
class ZendeskHelper final : public Object, public IDiDestroyedHandler {
 public:
  // Call it again after each Clean. `roosters` receives a text for each request with new answers: its id and their
  // number. The token identifies the player at the help centre, and is never logged.
  Task<> SetUp(Callback<std::vector<std::string>> roosters, std::string zendeskUserToken);
  void Clean();
  bool IsEnabled() const { return isEnabled; }

  void SetInvisibleCustomFields(const std::map<std::int64_t, std::string>& playerInfo);
  void OpenSupportPanel(Callback<> onClose);  // calls back at once if nothing can be opened
  void OpenHelpCenter();
  void ForceClose();               // call this before the session restarts
  void ClearLocalStoredAccount();  // for when another player has signed in on this device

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
  int setUps = 0;  // counts SetUp and Clean, so that an old SetUp can stop
  bool exists = false, isEnabled = false, isOpen = false;
};

}  // namespace lumaro
