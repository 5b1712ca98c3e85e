#include "game/frontend/leaderboards/LeagueScreen.h"

#include "core/text/Ascii.h"
#include "engine/ui/Toggle.h"
#include "game/app/GameObjectUtils.h"
#include "game/frontend/leaderboards/GlobalLeaderboardView.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/tutorials/gates/FtueTabsBlurBackground.h"
#include "game/text/Lang.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/UIScreen.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/features/FeatureFlags.h"
#include "logic/friends/LeaderboardNaming.h"
#include "model/config/events.h"

namespace lumaro {

void LeagueScreen::OnInjected() {
  UIAnimationScreen::OnInjected();
  backButton->AddListener({this, [this] { RunToTheEnd(mainMenuController->StartPlaySongFlow()); }});
  addFriendButton->AddListener(
      {this, [this] { RunToTheEnd(mainMenuController->StartSocialFlow(SocialTab::Friends)); }});
  const bool hasDeluxe = featureFlags->DeluxeModeEnabled();
  if (deluxeToggle) deluxeToggle->Owner()->SetActive(hasDeluxe);
  SetAllActive(hasDeluxe, deluxeFeatureEnabledGos);
  SetAllActive(!hasDeluxe, deluxeFeatureDisabledGos);
  for (const Ref<Toggle>& toggle : {friendLeagueToggle, deluxeToggle})
    if (toggle)
      toggle->OnValueChanged.Add({this, [this](bool) {
                                    if (State() != ScreenState::Active) return;
                                    ChangeToChosenView();
                                    TrackAppView(currentLeagueView->AppViewString);
                                  }});
}

Task<> LeagueScreen::TransitionIn() {
  globalLeagueToggle->GetComponent<Face>()->SetText(LocalTabText());
  ChangeToChosenView();
  ftueTabBlur->OnMainScreenEnter();
  return UIAnimationScreen::TransitionIn();
}

void LeagueScreen::OnTransitionOutComplete() {
  for (const Ref<GlobalLeaderboardView>& view : Views()) view->Clear();
  ftueTabBlur->DisableBackgroundBlur();
  UIAnimationScreen::OnTransitionOutComplete();
}

void LeagueScreen::ChangeToChosenView() {
  const bool friendsOnly = friendLeagueToggle->IsOn(), deluxe = deluxeToggle && deluxeToggle->IsOn();
  const auto type = deluxe ? config::BeatmapVariantType::Promode : config::BeatmapVariantType::Regular;
  if (deluxe) currentLeagueView = friendsOnly ? friendDeluxeView : globalDeluxeView;
  else currentLeagueView = friendsOnly ? friendLeagueView : globalLeagueView;
  currentLeagueView->AppViewString = Concat(friendsOnly ? "Friends" : "Global", deluxe ? "Deluxe" : "", "Leaderboard");
  currentLeagueView->Setup(leaderboardNaming->GetGlobalLeaderboardInfo(type, friendsOnly));
  if (!isChangingView) RunToTheEnd(ShowCurrentView());
}

Task<> LeagueScreen::ShowCurrentView() {
  isChangingView = true;
  do {
    const bool isOther = shownView != currentLeagueView;
    if (isOther && shownView) co_await shownView->TransitionOut();
    shownView = currentLeagueView;
    for (const Ref<GlobalLeaderboardView>& view : Views()) view->Owner()->SetActive(view == shownView);
    shownView->OnTransitionIn();
    if (isOther) co_await shownView->TransitionIn();
  } while (shownView != currentLeagueView);
  isChangingView = false;
}

std::string LeagueScreen::LocalTabText() const {
  std::string code = ToLowerAscii(leaderboardNaming->GetLeaderboardTabCountryCode());
  if (Lang::HasTran("country-" + code)) return Lang::Tran("country-" + code);
  if (code.empty() || !featureFlags->IsEnabled(leaderboardsConfig->showCountryCodeAsFallbackTabName()))
    return Lang::Tran("league-screen-local");
  for (char& letter : code) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
  return code;
}

Task<> LeagueScreenController::ShowCoroutine(MenuTabRequest) {
  if (!Begin("LeagueFlowController", "LeagueScreenController", /*showsTabs=*/false)) co_return;
  if (Ref<LeagueScreen> loaded = co_await screenManager->GetScreen<LeagueScreen>()) co_await Enter(loaded);
}

}  // namespace lumaro
