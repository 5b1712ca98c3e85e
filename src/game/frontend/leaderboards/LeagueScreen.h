#pragma once
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/navigation/TabFlow.h"
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro::logic {
class FeatureFlags;
class LeaderboardNaming;
}  // namespace lumaro::logic

namespace lumaro {

class FtueTabsBlurBackground;
class GlobalLeaderboardView;
class UIButton;

// The league: players ranked by their total score over all songs. Compares the players of the user's country, or
// friends, for regular or deluxe beatmaps.
class LeagueScreen final : public UIAnimationScreen {
 public:
  std::string AnalayticsTrackingName() const override { return "LeaderboardScreen"; }
  BackKey OnBackKey() override { return BackKey::BackToMain; }
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;
  void OnTransitionOutComplete() override;

 private:
  void ChangeToChosenView();
  Task<> ShowCurrentView();
  std::array<Ref<GlobalLeaderboardView>, 4> Views() const {
    return {globalLeagueView, friendLeagueView, globalDeluxeView, friendDeluxeView};
  }
  std::string LocalTabText() const;

  Inject<MainMenuController> mainMenuController;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::LeaderboardNaming> leaderboardNaming;
  Inject<config::LeaderboardsConfig> leaderboardsConfig;

  // Each keeps its rows and its place while the screen is open. Only shownView is visible. While it changes, the player
  // may choose another one, which becomes currentLeagueView.
  Ref<GlobalLeaderboardView> globalLeagueView, friendLeagueView, globalDeluxeView, friendDeluxeView, currentLeagueView,
      shownView;
  Ref<Toggle> globalLeagueToggle, friendLeagueToggle;
  Ref<Toggle> deluxeToggle;  // can be null
  std::vector<Ref<SceneObject>> deluxeFeatureEnabledGos,
      deluxeFeatureDisabledGos;  // shown with or without deluxe songs
  Ref<UIButton> addFriendButton, backButton;
  Ref<FtueTabsBlurBackground> ftueTabBlur;
  bool isChangingView = false;

 public:
  using Authored =
      Fields<UIAnimationScreen, &LeagueScreen::globalLeagueView, &LeagueScreen::friendLeagueView,
             &LeagueScreen::globalDeluxeView, &LeagueScreen::friendDeluxeView, &LeagueScreen::globalLeagueToggle,
             &LeagueScreen::friendLeagueToggle, &LeagueScreen::deluxeToggle, &LeagueScreen::deluxeFeatureEnabledGos,
             &LeagueScreen::deluxeFeatureDisabledGos, &LeagueScreen::addFriendButton, &LeagueScreen::backButton,
             &LeagueScreen::ftueTabBlur>;
};

class LeagueScreenController final : public TabFlow {
 public:
  Task<> ShowCoroutine(MenuTabRequest request) override;
  void OnInjected() override { mainMenu->AddTab(MainMenuModel::Tab::Leaderboard, *this); }

 private:
  Inject<MainMenuController> mainMenu;
};

}  // namespace lumaro
