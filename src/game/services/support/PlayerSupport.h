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

// The help centre inside the game: articles, requests to customer support, and badges for their answers. Screens ask
// IsEnabled first; a player without it writes a mail (ContactCustomerSupport).
// The SDK is there only in the menus, so none of its pages can stay open during a song.
class PlayerSupport final : public Object {
 public:
  bool IsEnabled() const;
  void OpenSupportPanel(Callback<> onCloseCallback = {});  // a request, with facts about the player
  void OpenHelpCenter();

  int GetMainMenuCount() const;  // answers that wait, for the button of the options
  int GetSubMenuCount() const;   // and for the way to support inside them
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
