#pragma once
#include "game/app/events/EventBusCommand.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/ui/screens/EdgeScreen.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class UserTrackSkins;
class CurrencyTransactionStep;
class SongAddedTransactionStep;
template <class> struct TransactionStepUnseenEvent;
}  // namespace lumaro::logic

namespace lumaro {

class LiveOpsEventsFrontEnd;
class MenuTabButton;
class Rooster;
class ScreenManager;
class ShopScreenRoosters;
class SocialNewRequestsRooster;
struct MainScreenEvent;

// The tab bar of the menus. It opens each tab, and its badges show where something new waits.
class MainMenu final : public EdgeScreen {
 public:
  void Setup(bool visible, MainMenuModel::Tab startingTab);
  void SetVisible(bool visible, bool instant = false) override;
  void RefreshRoostering();
  RectTransform* GetTabIcon(MainMenuModel::Tab tab) const;

  BackKey OnBackKey() override { return BackKey::OffersToQuit; }
  void OnInjected() override;
  void OnUpdate() override;

 protected:
  Task<> TransitionIn() override;

 private:
  void HandleTabChange(MainMenuModel::Tab tab);
  void RefreshUnlessPlaying();
  bool MayShowBadge(MainMenuModel::Tab tab) const;
  void ShowBadge(MainMenuModel::Tab tab, int count);
  void RefreshSocialBadge();
  void RefreshShopBadge();
  void RefreshEventsBadge();
  void RefreshCustomisationsBadge();
  void OpenSongs();
  void ShowBackground(bool shown);
  MenuTabButton* ButtonOf(MainMenuModel::Tab tab) const;

  Inject<MainMenuModel> model;
  Inject<LiveOpsEventsFrontEnd> events;
  Inject<MainMenuController> controller;
  Inject<ShopScreenRoosters> shopRoosters;
  Inject<logic::CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::UserActiveRhythmGame> activeRhythmGame;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserRoosters> userRoosters;
  Inject<logic::Requirements> requirements;
  Inject<logic::UserTrackSkins> trackSkinSystem;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Inject<Signal<logic::TransactionStepUnseenEvent<logic::CurrencyTransactionStep>>> currencyAdded;
  Inject<Signal<logic::TransactionStepUnseenEvent<logic::SongAddedTransactionStep>>> songAdded;
  Inject<Signal<MainScreenEvent>> mainScreen;
  Inject<Signal<PlaySongScreenAnimationStart>> animationStart;
  Inject<Signal<PlaySongScreenAnimationEnd>> animationEnd;

  std::vector<Ref<MenuTabButton>> tabs;
  Ref<MenuTabButton> songsTab;  // opens the song collection, which lies above the home screen
  Ref<CanvasGroup> canvasGroup;
  Ref<SocialNewRequestsRooster> socialRooster;  // counts for the social tab's badge
  Ref<SceneObject> events_dailyRooster, events_specialRooster;
  Ref<FlowMotion> events_specialRooster_animate_in;
  Ref<Rooster> shop_gemsRooster;
  int socialCount = 0;  // the count at the last update of the badge
  bool homescreenAnimating = false, songsShown = false, specialEventRoosterShown = false;

 public:
  using Authored =
      Fields<EdgeScreen, &MainMenu::tabs, &MainMenu::songsTab, &MainMenu::canvasGroup, &MainMenu::socialRooster,
             &MainMenu::events_dailyRooster, &MainMenu::events_specialRooster,
             &MainMenu::events_specialRooster_animate_in, &MainMenu::shop_gemsRooster>;
};

class SetMainMenuVisibilityCommand final : public EventBusCommand<SetMainMenuVisibilityEvent> {
 public:
  void Execute(const SetMainMenuVisibilityEvent& event) override;

 private:
  Inject<ScreenManager> screenManager;
};

}  // namespace lumaro
