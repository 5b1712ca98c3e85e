#pragma once
#include "core/callbacks/QVLocker.h"
#include "game/frontend/profile/ProfileScreenController.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro::logic {
class PlayerNameChangeShopSystem;
class PlayerNameChangeSystem;
}  // namespace lumaro::logic

namespace lumaro {

class CurrencyTotalizerElement;
class FlowMultiToggle;
class MainMenuController;
class MenuTabButton;
class OwnPapers;
class PlaySongScreenController;
class PlayerNameChangeScreenController;
class ProfileScreenController;
class ProfileStatsDataProvider;
class ProfileStatsElement;
class SocialPlayer;
class SocialPlayers;
class StarMilestonesScreen;
class UIButton;

// The user's own profile. It has two tabs: the profile card with statistics, and the star road. While the star road
// presents a venue, the header and the tabs are hidden, and the screen cannot be closed.
class ProfileScreen final : public UIDialog {
 public:
  void SetStartingTab(ProfileScreenTab tab);
  void SetOnCloseCallback(Callback<> callback) { onClose = std::move(callback); }
  void CloseWithSongOption(bool playHomescreenSong, bool callOnClose);

  void EnsureHudHidden();
  void EnsureHudShown();
  void RefreshGlobalRank();
  StarMilestonesScreen& StartMilestoneScreen() const;

  bool CanCloseByBackButton() const;
  BackKey OnBackKey() override;
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;

 private:
  void OnCloseClicked();
  void SelectTab(ProfileScreenTab tab);
  void HandleTabChange();
  void OnEnableTabs(EnableTabsEvent event);
  void PaintAroundRoad();
  void RefreshChangeNameButton(SocialPlayer* user);
  Task<> ChangeName();

  Inject<MainMenuController> mainMenu;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<ProfileStatsDataProvider> profileDataProvider;
  Inject<Signal<EnableTabsEvent>> enableTabsSignal;
  Inject<SocialPlayers> social;
  Inject<PlayerNameChangeScreenController> playerNameChangeScreenController;
  Inject<logic::PlayerNameChangeShopSystem> playerNameChangeShopSystem;
  Inject<logic::PlayerNameChangeSystem> playerNameChangeSystem;

  std::vector<Ref<UIButton>> closeButtons;
  Ref<UIButton> customiseButton, changeNameButton;
  Ref<MenuTabButton> statsTab, journeyTab;
  Ref<FlowMultiToggle> tabStates;  // "Stats", "Journey"
  Ref<SceneObject> tabsRoot;
  Ref<CanvasGroup> hud;
  Ref<ProfileStatsElement> statsUi;
  Ref<StarMilestonesScreen> milestoneScreen;
  std::vector<Ref<CurrencyTotalizerElement>> currencyTotalizers;
  Ref<OwnPapers> papers;  // those of the current venue while the star road is open

  ProfileScreenTab startingTab = ProfileScreenTab::Stats;
  Callback<> onClose;
  Ref<core::LockToken> playSongScreenShowToken;
  bool showingHud = true, resumesHomescreenSong = true;

 public:
  using Self = ProfileScreen;
  using Authored =
      Fields<UIDialog, &Self::closeButtons, &Self::customiseButton, &Self::changeNameButton, &Self::statsTab,
             &Self::journeyTab, &Self::tabStates, &Self::tabsRoot, &Self::hud, &Self::statsUi, &Self::milestoneScreen,
             &Self::currencyTotalizers, &Self::papers>;
};

// Opens the profile when its button is tapped.
class ProfileButton final : public Component {
 public:
  void OnInjected() override;

 private:
  Inject<ProfileScreenController> controller{optional};

  Ref<UIButton> button;

 public:
  using Authored = Fields<Component, &ProfileButton::button>;
};

}  // namespace lumaro
