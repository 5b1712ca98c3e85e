#pragma once
#include "game/frontend/navigation/SocialTab.h"
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class FtueTabsBlurBackground;
class LiveopsNewsFeedFlowListFiller;

// The social screen. It has three tabs: the feed, the list of friends, and the news. It opens with the tab that was
// used last.
class SocialScreen final : public UIAnimationScreen {
 public:
  using TabState = SocialTab;

  void SelectState(TabState tab);  // None: keeps the selected tab

  std::string AnalayticsTrackingName() const override { return "SocialScreen"; }
  BackKey OnBackKey() override { return BackKey::BackToMain; }
  void OnInjected() override;

 private:
  Task<> TransitionIn() override;
  void OnTransitionOutComplete() override;

  Ref<Toggle> socialHubToggle, friendsToggle, newsToggle;
  Ref<SceneObject> socialHubContent, friendsContent, newsContent;
  Ref<LiveopsNewsFeedFlowListFiller> liveopsNewsFeed;
  Ref<FtueTabsBlurBackground> ftueTabBlur;

  TabState activeTabState = TabState::None;

 public:
  using Authored =
      Fields<UIAnimationScreen, &SocialScreen::socialHubToggle, &SocialScreen::friendsToggle,
             &SocialScreen::socialHubContent, &SocialScreen::friendsContent, &SocialScreen::newsToggle,
             &SocialScreen::newsContent, &SocialScreen::liveopsNewsFeed, &SocialScreen::ftueTabBlur>;
};

}  // namespace lumaro
