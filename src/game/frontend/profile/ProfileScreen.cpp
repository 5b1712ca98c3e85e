#include "game/frontend/profile/ProfileScreen.h"

#include "engine/ui/CanvasGroup.h"
#include "game/app/events/AutoDetach.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/navigation/MenuTabButton.h"
#include "game/frontend/players/stats/ProfileStatsDataProvider.h"
#include "game/frontend/players/stats/ProfileStatsElement.h"
#include "game/frontend/profile/ProfileScreenController.h"
#include "game/frontend/profile/naming/PlayerNameChangeScreenController.h"
#include "game/frontend/profile/naming/PlayerNameChangeShopItemDetailsDialog.h"
#include "game/frontend/profile/starroad/StarMilestonesScreen.h"
#include "game/frontend/profile/starroad/VenueElement.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/OwnPapers.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/shop/offers/PlayerNameChangeShopSystem.h"
#include "model/config/game.h"
#include "model/config/milestones.h"
#include "model/config/sounds.h"

namespace lumaro {

void ProfileScreen::OnInjected() {
  UIDialog::OnInjected();
  for (const Ref<UIButton>& button : closeButtons) ActAtTap(*this, button, {this, &Self::OnCloseClicked});
  if (statsTab) statsTab->Setup({this, [this] { SelectTab(ProfileScreenTab::Stats); }});
  if (journeyTab) journeyTab->Setup({this, [this] { SelectTab(ProfileScreenTab::Journey); }});
  AutoSignalDetach::Add(*enableTabsSignal, {this, &Self::OnEnableTabs}, *this);
  ActAtTap(*this, customiseButton, {this, [this] {
                                      Close();
                                      RunToTheEnd(mainMenu->StartCustomisationsFlow());
                                    }});
  changeNameButton->AddListener({this, [this] { RunToTheEnd(ChangeName()); }});
  social->User().Changed.Add(this, &ProfileScreen::RefreshChangeNameButton);
}

// ---- Changing the name

// Without a name, the button is hidden, because the profile card asks for the name.
void ProfileScreen::RefreshChangeNameButton(SocialPlayer* user) {
  changeNameButton->Owner()->SetActive(playerNameChangeSystem->CanChangeName() && !user->Name().empty());
}

Task<> ProfileScreen::ChangeName() {
  if (playerNameChangeSystem->HasNameChangeCurrency())
    co_return co_await playerNameChangeScreenController->ShowCoroutine();
  const Ref<logic::IShopItem> offer = playerNameChangeShopSystem->GetActiveShopItem();
  const InteractionLock lock(*eventBus, "ProfileScreen.ChangeName");
  const auto dialog = co_await engineFactory->InstantiateOnDialogLayer<PlayerNameChangeShopItemDetailsDialog>(
      gameConfig->ShopSettings->PlayerNameChangeSettings->shopItemDetailsPrefab());
  if (!dialog || !offer) co_return;
  dialog->Populate(offer, {});
  dialog->Enter();
}

void ProfileScreen::RefreshGlobalRank() {
  if (statsUi) statsUi->RefreshGlobalRanks();
}

StarMilestonesScreen& ProfileScreen::StartMilestoneScreen() const { return *milestoneScreen; }

// ---- Tabs

void ProfileScreen::SetStartingTab(ProfileScreenTab tab) {
  if (tab != ProfileScreenTab::Invalid) startingTab = tab;
}

void ProfileScreen::SelectTab(ProfileScreenTab tab) {
  if (std::exchange(startingTab, tab) == tab) return;
  // The star road has played another song.
  if (tab == ProfileScreenTab::Stats) playSongScreenController->PlayCurrentSong();
  HandleTabChange();
}

void ProfileScreen::OnEnableTabs(EnableTabsEvent event) {
  tabsRoot->SetActive(event.Enable);
  PaintAroundRoad();  // the tabs come back after a new venue has been presented
}

void ProfileScreen::PaintAroundRoad() {
  const bool showsJourney = startingTab == ProfileScreenTab::Journey;
  papers->SetPapers(showsJourney ? VenueElement::PapersOfVenue(milestoneScreen->CurrentVenue()) : std::string_view());
}

void ProfileScreen::HandleTabChange() {
  const bool showsJourney = startingTab == ProfileScreenTab::Journey;
  if (statsTab) statsTab->SetOn(!showsJourney);
  if (journeyTab) journeyTab->SetOn(showsJourney);
  tabStates->ShowOnly(showsJourney ? "Journey" : "Stats");
  PaintAroundRoad();
  if (showsJourney) {
    RunToTheEnd(milestoneScreen->AnimateIn());
  } else {
    milestoneScreen->AnimateOut();
    if (statsUi) statsUi->Setup(profileDataProvider->UserStatsData());
  }
}

void ProfileScreen::EnsureHudHidden() {
  showingHud = false;
  Tweens::KillAll(hud.get());
  FadeTo(*hud, 0, Motion::kScreenOut.seconds);
}

void ProfileScreen::EnsureHudShown() {
  if (std::exchange(showingHud, true)) return;
  Tweens::KillAll(hud.get());
  FadeTo(*hud, 1, Motion::kScreenIn.seconds);
}

// ---- Opening and closing

Task<> ProfileScreen::TransitionIn() {
  SendAudioTrigger(gameConfig->Audio->UIOverlayProfileAppear());
  for (const Ref<CurrencyTotalizerElement>& counter : currencyTotalizers) counter->InitialiseCurrencyValue();
  if (const auto bar = screenManager->Container().GetScreen<CurrencyHUD>())
    for (const Ref<CurrencyTotalizerElement>& counter : currencyTotalizers) bar->RegisterTotalizer(counter.get());
  EnsureHudShown();
  RefreshChangeNameButton(&social->User());
  HandleTabChange();
  co_await UIDialog::TransitionIn();
  playSongScreenShowToken = playSongScreenController->HideSongElements();
}

bool ProfileScreen::CanCloseByBackButton() const {
  return showingHud && !milestoneScreen->ShowingRewardProcess() && !milestoneScreen->AnimatingIn();
}

BackKey ProfileScreen::OnBackKey() {
  if (!CanClose() || !CanCloseByBackButton()) return BackKey::Stays;
  OnCloseClicked();
  return BackKey::Done;
}

void ProfileScreen::OnCloseClicked() {
  if (showingHud) CloseWithSongOption(/*playHomescreenSong=*/true, /*callOnClose=*/true);
}

void ProfileScreen::CloseWithSongOption(bool playHomescreenSong, bool callOnClose) {
  resumesHomescreenSong = playHomescreenSong;
  const Callback<> whenClosed = std::exchange(onClose, {});
  Close(callOnClose ? whenClosed : Callback<>());
}

Task<> ProfileScreen::TransitionOut() {
  milestoneScreen->AnimateOut();
  if (std::exchange(resumesHomescreenSong, true)) playSongScreenController->PlayCurrentSong();
  if (playSongScreenShowToken) std::exchange(playSongScreenShowToken, nullptr)->Release();
  if (const auto bar = screenManager->Container().GetScreen<CurrencyHUD>())
    for (const Ref<CurrencyTotalizerElement>& counter : currencyTotalizers) bar->UnregisterTotalizer(counter.get());
  SendAudioTrigger(gameConfig->Audio->UIOverlayProfileDisappear());
  return UIDialog::TransitionOut();
}

void ProfileButton::OnInjected() {
  if (controller) button->AddListener({this, [this] { controller->Show(); }});
}

}  // namespace lumaro
