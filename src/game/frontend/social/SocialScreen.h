#pragma once
#include "game/frontend/social/SocialTab.h"
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class MainMenuController;
class UIButton;

// The friends' tab: what they have done, and who they are. It stays on the part that was used last.
class SocialScreen final : public UIAnimationScreen {
 public:
  using TabState = SocialTab;

  void SelectState(TabState tab);  // one that it does not have: as it is

  std::string AnalayticsTrackingName() const override { return "SocialScreen"; }
  BackKey OnBackKey() override { return BackKey::BackToMain; }
  void OnInjected() override;

 private:
  Inject<MainMenuController> mainMenu;

  Ref<Toggle> socialHubToggle, friendsToggle;
  Ref<SceneObject> socialHubContent, friendsContent;
  Ref<UIButton> leagueButton;

  TabState activeTabState = TabState::None;

 public:
  using Authored = Fields<UIAnimationScreen, &SocialScreen::socialHubToggle, &SocialScreen::friendsToggle,
                          &SocialScreen::socialHubContent, &SocialScreen::friendsContent, &SocialScreen::leagueButton>;
};

}  // namespace lumaro
