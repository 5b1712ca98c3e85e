#include "game/frontend/news/sections/NewsfeedActions.h"

#include "core/text/Ascii.h"
#include "game/frontend/events/totaliser/LiveOpsTotaliserEventsFrontEnd.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/options/OptionsDialog.h"
#include "game/frontend/profile/ProfileScreenController.h"
#include "game/frontend/seasons/SeasonsAtHome.h"
#include "game/text/Lang.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "model/sharedlang.h"

namespace lumaro {

// Seconds, so that the player sees the screen before its dialog opens.
static constexpr float kPauseBeforeDialog = 0.2f;

std::optional<NewsfeedActionButtonAction> NewsfeedActions::GetButtonAction(std::string_view actionString) {
  for (int number = 0; !EnumName(static_cast<Action>(number)).empty(); ++number) {
    const auto action = static_cast<Action>(number);
    if (actionString == EnumName(action) || actionString == Concat(number)) return action;
  }
  return std::nullopt;
}

// The id is made of the action's name: GotoEvents_Totaliser has the text "newsfeed-actionbutton-gotoevents-totaliser".
const sharedlang::Translation* NewsfeedActions::GetTranslationForButtonAction(Action action) const {
  std::string name = ToLowerAscii(EnumName(action));
  std::ranges::replace(name, '_', '-');
  return Lang::Config().GetTranslationById("newsfeed-actionbutton-" + name);
}

void NewsfeedActions::Perform(Action action, const NewsfeedElementBehaviourActions& behaviourActions) {
  // The flows have their own interaction locks.
  const InteractionLock lock(*eventBus, Concat("NewsFeedAction_", EnumName(action)));
  if (behaviourActions.DesireNewsFeedDialogCloseToContinueProcessing)
    behaviourActions.DesireNewsFeedDialogCloseToContinueProcessing();
  coroutineRunner->StartCoroutine(PerformActionCoroutine(action));
}

Task<> NewsfeedActions::PerformActionCoroutine(Action action) {
  using enum Action;
  using Looks = CustomisationsScreenTab;
  MainMenuController& menu = *mainMenuController;
  switch (action) {
    case GotoShop: return menu.StartShopFlow();
    case GotoCustomisation: return menu.StartCustomisationsFlow();
    case GotoCustomisation_Skins: return menu.StartCustomisationsFlow(Looks::Skins);
    case GotoCustomisation_Emoji: return menu.StartCustomisationsFlow(Looks::Emotes);
    case GotoCustomisation_Avatar: return menu.StartCustomisationsFlow(Looks::Avatars);
    case GotoCustomisation_CallingCards: return menu.StartCustomisationsFlow(Looks::Banners);
    case GotoHome: return GoHome();
    case GotoEvents: return menu.StartEventsFlow();
    case GotoEvents_Totaliser: return GoToTotaliser();
    case GotoEvents_Leaderboard: return menu.StartEventsFlow();
    case GotoSocial: return menu.StartSocialFlow();
    case GotoSocial_Activity: return GoToSocialTab(action, SocialTab::Social);
    case GotoSocial_Friends: return GoToSocialTab(action, SocialTab::Friends);
    case GotoSocial_Newsfeed: return GoToSocialTab(action, SocialTab::News);
    case GotoProfile_Journey: return GoToProfile(ProfileScreenTab::Journey);
    case GotoProfile_Stats: return GoToProfile(ProfileScreenTab::Stats);
    case GotoSeason: return seasonsAtHome->GoToSeasonDialog();
    case GotoThirdPartyLogin: return GoToOptions();
  }
  return {};
}

Task<> NewsfeedActions::GoHome() {
  return mainMenuController->StartPlaySongFlow(/*forced=*/false, PlaySongScreen_TransitionInType::TriggerNothing);
}

Task<> NewsfeedActions::GoToSocialTab(Action action, SocialTab tab) {
  Logger::WarnCh("news", "buttonAction:", EnumName(action), "not properly Implemented");
  return mainMenuController->StartSocialFlow(tab);
}

Task<> NewsfeedActions::GoToTotaliser() {
  co_await mainMenuController->StartEventsFlow();
  co_await Wait(kPauseBeforeDialog);
  logic::LiveOpsTotaliserEvent* last = nullptr;
  for (const Ref<logic::LiveOpsEvent>& event : liveOpsEvents->ActiveEvents())
    if (auto* totaliser = dynamic_cast<logic::LiveOpsTotaliserEvent*>(event.get())) last = totaliser;
  if (last) totaliserEvents->ShowMainDialog(*last, MainMenuState::Events);
}

Task<> NewsfeedActions::GoToProfile(ProfileScreenTab tab) {
  co_await GoHome();
  co_await Wait(kPauseBeforeDialog);
  profileScreenController->Show(tab);
}

Task<> NewsfeedActions::GoToOptions() {
  co_await GoHome();
  co_await Wait(kPauseBeforeDialog);
  screenManager->RequestDialog<OptionsDialog>();
}

}  // namespace lumaro
