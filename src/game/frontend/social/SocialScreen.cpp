#include "game/frontend/social/SocialScreen.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Toggle.h"
#include "game/frontend/news/LiveopsNewsFeedFlowListFiller.h"
#include "game/frontend/tutorials/gates/FtueTabsBlurBackground.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

void SocialScreen::OnInjected() {
  UIAnimationScreen::OnInjected();
  SelectState(TabState::Social);
  const auto selectWith = [this](Toggle& toggle, TabState tab) {
    toggle.OnValueChanged.Add({this, [this, tab](bool on) {
                                 if (on) SelectState(tab);
                               }});
  };
  selectWith(*socialHubToggle, TabState::Social);
  selectWith(*friendsToggle, TabState::Friends);
  selectWith(*newsToggle, TabState::News);
}

void SocialScreen::SelectState(TabState tab) {
  if (tab == TabState::None || std::exchange(activeTabState, tab) == tab) return;
  const struct {
    TabState tab;
    Toggle& toggle;
    SceneObject& content;
    const char* viewName;
  } tabs[] = {{TabState::Social, *socialHubToggle, *socialHubContent, "SocialHub"},
              {TabState::Friends, *friendsToggle, *friendsContent, "SocialFriends"},
              {TabState::News, *newsToggle, *newsContent, "SocialNews"}};
  for (const auto& each : tabs) {
    if (each.tab != tab) continue;
    each.toggle.SetIsOn(true);  // this must come first, because the group always needs one active toggle
    if (State() == ScreenState::Active) TrackAppView(each.viewName);
  }
  for (const auto& each : tabs) {
    if (each.tab != tab) each.toggle.SetIsOn(false);
    each.content.SetActive(each.tab == tab);
  }
  liveopsNewsFeed->SetIsActiveOnView(tab == TabState::News);
}

Task<> SocialScreen::TransitionIn() {
  liveopsNewsFeed->SetIsActiveOnView(activeTabState == TabState::News);
  if (ftueTabBlur) ftueTabBlur->OnMainScreenEnter();
  return UIAnimationScreen::TransitionIn();
}

void SocialScreen::OnTransitionOutComplete() {
  liveopsNewsFeed->SetIsActiveOnView(false);
  if (ftueTabBlur) ftueTabBlur->DisableBackgroundBlur();
  UIAnimationScreen::OnTransitionOutComplete();
}

}  // namespace lumaro
