#pragma once
#include "core/tasks/TaskRunner.h"
#include "logic/RuleRecords.h"

namespace lumaro::logic {
class FeatureFlags;
}

namespace lumaro {

class PlayerSupportAccountInfo;
class PlayerSupportRoosters;
class ZendeskHelper;
struct ContextDisabledEvent;
struct ContextEnabledEvent;

// The help centre in the game: articles, requests to the support, and badges for answers. Screens must check IsEnabled
// first. If it is false, the player writes a mail (ContactCustomerSupport).
// The help centre is only available in the menus, so none of its pages can be open during a song.
class PlayerSupport final : public Object {
 public:
  bool IsEnabled() const;
  void OpenSupportPanel(Callback<> onCloseCallback = {});  // opens a request, with facts about the player
  void OpenHelpCenter();

  int GetMainMenuCount() const;  // unread answers, for the options button
  int GetSubMenuCount() const;   // the same for the support button in the options
  void SetMainMenuSeen();

  void OnInjected() override;

 private:
  bool CanBeSetUp() const;
  void SetUpHelper();

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<PlayerSupportAccountInfo> playerSupportAccountInfo;
  Inject<PlayerSupportRoosters> playerSupportRoosters;
  Inject<Signal<ContextDisabledEvent>> contextDisabledEvent;
  Inject<Signal<ContextEnabledEvent>> contextEnabledEvent;
  Inject<ZendeskHelper> zendeskHelper;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::MyProfileTO> profileTO;
};

}  // namespace lumaro
