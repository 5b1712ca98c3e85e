#include "game/frontend/mainmenu/MainMenu.h"

#include "engine/ui/CanvasGroup.h"
#include "game/app/events/AutoDetach.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/mainmenu/FrontendBackgroundScreen.h"
#include "game/frontend/mainmenu/MenuTabButton.h"
#include "game/frontend/shop/ShopScreenRoosters.h"
#include "game/frontend/songcollection/SongCollectionEvents.h"
#include "game/ui/input/IBackButton.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/boxes/CampaignGachaBoxesSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/profile/UserRoosters.h"
#include "logic/song/UserActiveRhythmGame.h"
#include "logic/transactions/SongTransactionSteps.h"

namespace lumaro {

using Place = MainMenuModel::Tab;

void MainMenu::OnInjected() {
  EdgeScreen::OnInjected();
  AutoSignalDetach::Add(model->ActiveTabChanged, {this, &MainMenu::HandleTabChange}, *this);
  AutoSignalDetach::Add(
      *mainScreen,
      {this, [this](MainScreenEvent) { coroutineRunner->StartCoroutine(controller->StartFlow(Place::Main)); }}, *this);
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
         if (featureFlags->FreeGemsRoosterEnabled()) RefreshRoostering();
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
    tab->Setup({this, [this, place = tab->Place()] { coroutineRunner->StartCoroutine(controller->StartFlow(place)); }},
               /*isOn=*/tab->Place() == startingTab);
  }
  songsTab->Setup({this, &MainMenu::OpenSongs});
}

void MainMenu::OpenSongs() {
  if (songsShown) return;
  if (model->ActiveTab() != Place::Main) coroutineRunner->StartCoroutine(controller->StartPlaySongFlow());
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

// Nobody is told of what he looks at, and nothing crows while the home screen shows what came of a song.
void MainMenu::RefreshRoostering() {
  auto show = [this](Place place, int count) {
    if (MenuTabButton* tab = ButtonOf(place))
      tab->EnableRooster(!homescreenAnimating && place != model->ActiveTab() && count > 0, count);
  };
  show(Place::Main, campaignGachaBoxes->CalculateNumClaimableSlots());
  show(Place::Shop, shopRoosters->GetTabCount());
  if (MenuTabButton* tab = ButtonOf(Place::Events)) {
    const LiveOpsEventsFrontEnd::TabBadge badge = events->GetTabBadge();
    tab->EnableRooster(!homescreenAnimating && model->ActiveTab() != Place::Events && badge.shown, badge.count);
  }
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
