#include "game/frontend/mainmenu/MainMenu.h"

#include "engine/ui/CanvasGroup.h"
#include "game/app/events/AutoDetach.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/navigation/FrontendBackgroundScreen.h"
#include "game/frontend/navigation/MenuTabButton.h"
#include "game/frontend/navigation/SongCollectionEvents.h"
#include "game/frontend/shop/ShopScreenRoosters.h"
#include "game/frontend/social/SocialNewRequestsRooster.h"
#include "game/ui/input/IBackButton.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/UIDialog.h"
#include "game/ui/widgets/Rooster.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/features/ShopFlags.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/profile/UserRoosters.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/song/UserActiveRhythmGame.h"
#include "model/config/onboarding.h"

namespace lumaro {

using Place = MainMenuModel::Tab;

void MainMenu::OnInjected() {
  EdgeScreen::OnInjected();
  AutoSignalDetach::Add(model->ActiveTabChanged, {this, &MainMenu::HandleTabChange}, *this);
  AutoSignalDetach::Add(model->BadgesOutdated, {this, &MainMenu::RefreshRoostering}, *this);
  AutoSignalDetach::Add(
      *mainScreen, {this, [this](MainScreenEvent) { RunToTheEnd(controller->StartFlow(Place::Main)); }}, *this);
  AutoSignalDetach::Add(
      *animationStart,
      {this,
       [this](PlaySongScreenAnimationStart) {
         homescreenAnimating = true;
         RefreshRoostering();
       }},
      *this);
  AutoSignalDetach::Add(
      *animationEnd,
      {this,
       [this](PlaySongScreenAnimationEnd) {
         homescreenAnimating = false;
         RefreshRoostering();
       }},
      *this);
  AutoSignalDetach::Add(*currencyAdded, {this, [this](const auto&) { RefreshUnlessPlaying(); }}, *this);
  AutoSignalDetach::Add(*songAdded, {this, [this](const auto&) { RefreshUnlessPlaying(); }}, *this);
  eventBus->AddListener<UIDialogCloseEvent>(
      {this, [this](const UIDialogCloseEvent&) {
         if (logic::ShopFlags(*featureFlags).FreeGemsRoosterEnabled()) RefreshRoostering();
       }});
  eventBus->AddListener<SongCollectionShown>(
      {this, [this](SongCollectionShown shown) {
         songsShown = shown.Visible;
         HandleTabChange(model->ActiveTab());
       }});
  hideAnimation->Settings.OnSequenceComplete.Add({this, [this] { ShowBackground(false); }});
}

void MainMenu::Setup(bool isVisible, Place startingTab) {
  visible = isVisible;
  for (const Ref<MenuTabButton>& tab : tabs) {
    tab->Setup({this, [this, place = tab->Place()] { RunToTheEnd(controller->StartFlow(place)); }},
               /*isOn=*/tab->Place() == startingTab);
  }
  songsTab->Setup({this, &MainMenu::OpenSongs});
}

void MainMenu::OpenSongs() {
  if (songsShown) return eventBus->Fire(SongListTabTappedAgain{});
  if (model->ActiveTab() != Place::Main) RunToTheEnd(controller->StartPlaySongFlow());
  eventBus->Fire(ShowSongCollectionEvent{ShowSongCollectionEvent::Style::WantsShow});
}

Task<> MainMenu::TransitionIn() {
  HandleTabChange(model->ActiveTab());
  canvasGroup->SetAlpha(visible ? 1 : 0);
  canvasGroup->blocksRaycasts = visible;
  if (!visible) co_return;
  ShowBackground(true);
  co_await showAnimation->PlayCoroutine();
}

void MainMenu::SetVisible(bool value, bool instant) {
  if (value == visible) return;
  canvasGroup->interactable = canvasGroup->blocksRaycasts = value;
  if (value) ShowBackground(true);
  EdgeScreen::SetVisible(value, instant);
}

void MainMenu::ShowBackground(bool shown) {
  screenManager->RequestScreen<FrontendBackgroundScreen>(
      {this, [shown](FrontendBackgroundScreen* background) {
         if (background) background->Owner()->SetActive(shown);
       }});
}

MenuTabButton* MainMenu::ButtonOf(Place place) const {
  for (const Ref<MenuTabButton>& tab : tabs)
    if (tab->Place() == place) return tab.get();
  return nullptr;
}

RectTransform* MainMenu::GetTabIcon(Place tab) const {
  const MenuTabButton* button = ButtonOf(tab);
  return button ? button->TabIcon() : nullptr;
}

void MainMenu::HandleTabChange(Place place) {
  RefreshRoostering();
  if (place == Place::None) return;
  for (const Ref<MenuTabButton>& tab : tabs) tab->SetOn(tab->Place() == place && !songsShown);
  songsTab->SetOn(songsShown);
}

void MainMenu::RefreshUnlessPlaying() {
  if (!activeRhythmGame->HasActiveGame()) RefreshRoostering();
}

// ---- Badges

// The open tab shows no badge. No tab shows one while the home screen animates a song's rewards.
bool MainMenu::MayShowBadge(Place tab) const { return !homescreenAnimating && tab != model->ActiveTab(); }

void MainMenu::ShowBadge(Place tab, int count) {
  if (MenuTabButton* button = ButtonOf(tab)) button->EnableRooster(MayShowBadge(tab) && count > 0, count);
}

void MainMenu::OnUpdate() {
  if (socialRooster && socialRooster->GetRoosterCount() != socialCount) RefreshSocialBadge();
}

void MainMenu::RefreshSocialBadge() {
  socialCount = socialRooster->GetRoosterCount();
  const bool isUnlocked = requirements->IsRequirementsMet(gameConfig->FtueConfig->socialUnlockedRequirement());
  ShowBadge(Place::Social, isUnlocked ? socialCount : 0);
}

// If the badge only counts free gems, it is a special one.
void MainMenu::RefreshShopBadge() {
  const int count = shopRoosters->GetTabCount();
  const bool countsGems = count > 0 && count == shopRoosters->GetShopTabFreeGemsRoosterCount();
  shop_gemsRooster->SetAlertRooster(countsGems && MayShowBadge(Place::Shop), count);
  ShowBadge(Place::Shop, countsGems ? 0 : count);
}

void MainMenu::RefreshEventsBadge() {
  using Type = logic::EventsTabRoosterType;
  Type highest = Type::None;
  for (const Ref<logic::LiveOpsEvent>& event : liveOpsEvents->ActiveEvents())
    highest = std::max(highest, event->GetEventTabRoosterType());

  const bool mayShow = MayShowBadge(Place::Events);
  const int spins = events->CountSpinsLeft();
  ShowBadge(Place::Events, spins);
  events_dailyRooster->SetActive(mayShow && highest == Type::Daily);
  events_specialRooster->SetActive(mayShow && highest == Type::Special);
  if (!mayShow) return;
  const bool wasShown = std::exchange(specialEventRoosterShown, highest == Type::Special);
  if (specialEventRoosterShown && !wasShown && ActiveInHierarchy()) events_specialRooster_animate_in->PlayFromStart();
}

void MainMenu::RefreshCustomisationsBadge() {
  int count = 0;
  for (const char* kind : {"b_", "e_", "pi_", "ts_"}) count += userRoosters->SearchCount({kind, /*OpenEnded=*/true});
  if (count == 0 && trackSkinSystem->ShouldShowTrackSkinFeatureUnlockedFtue()) count = 1;
  ShowBadge(Place::Customisations, count);
  model->CustomisationsBadge = MayShowBadge(Place::Customisations) ? count : 0;
  model->CustomisationsBadgeChanged.Dispatch(model->CustomisationsBadge);
}

void MainMenu::RefreshRoostering() {
  ShowBadge(Place::Main, campaignGachaBoxes->CalculateNumClaimableSlots());
  RefreshSocialBadge();
  RefreshShopBadge();
  RefreshEventsBadge();
  RefreshCustomisationsBadge();
  const int newSongs = userRoosters->SearchCount(userBeatmaps->GetRoosterQueryForAllSongs());
  songsTab->EnableRooster(!homescreenAnimating && !songsShown && newSongs > 0, newSongs);
}

void SetMainMenuVisibilityCommand::Execute(const SetMainMenuVisibilityEvent& event) {
  screenManager->RequestScreen<MainMenu>(
      {this, [visible = event.Visible](MainMenu* menu) {
         if (menu) menu->SetVisible(visible);
       }});
}

}  // namespace lumaro
