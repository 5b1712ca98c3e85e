#include "game/frontend/social/SocialScreen.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Toggle.h"
#include "game/frontend/mainmenu/MainMenuController.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

void SocialScreen::OnInjected() {
  UIAnimationScreen::OnInjected();
  SelectState(TabState::Social);
  socialHubToggle->OnValueChanged.Add(
      {this, [this](bool on) {
         if (on) SelectState(TabState::Social);
       }});
  friendsToggle->OnValueChanged.Add(
      {this, [this](bool on) {
         if (on) SelectState(TabState::Friends);
       }});
  leagueButton->AddListener({this, [this] { coroutineRunner->StartCoroutine(mainMenu->StartLeaderboardFlow()); }});
}

void SocialScreen::SelectState(TabState tab) {
  if ((tab != TabState::Social && tab != TabState::Friends) || std::exchange(activeTabState, tab) == tab) return;
  const bool isHub = tab == TabState::Social;
  (isHub ? socialHubToggle : friendsToggle)->SetIsOn(true);
  (isHub ? friendsToggle : socialHubToggle)->SetIsOn(false);
  socialHubContent->SetActive(isHub);
  friendsContent->SetActive(!isHub);
  if (State() == ScreenState::Active) TrackAppView(isHub ? "SocialHub" : "SocialFriends");
}

}  // namespace lumaro
