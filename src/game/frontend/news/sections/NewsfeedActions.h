#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/frontend/navigation/SocialTab.h"
#include "game/frontend/news/sections/NewsfeedElementBehaviourActions.h"
#include "model/sharedlang.fwd.h"

namespace lumaro::logic {
class UserLiveOpsEvents;
}  // namespace lumaro::logic

namespace lumaro {

class LiveOpsTotaliserEventsFrontEnd;
class MainMenuController;
class ProfileScreenController;
enum class ProfileScreenTab;
class ScreenManager;
class SeasonsAtHome;

// Stories contain these names and numbers, so neither may change.
enum class NewsfeedActionButtonAction : std::int16_t {
  GotoShop = 0,
  GotoCustomisation = 1,
  GotoCustomisation_Skins = 2,
  GotoCustomisation_Emoji = 3,
  GotoCustomisation_Avatar = 4,
  GotoCustomisation_CallingCards = 5,
  GotoHome = 6,
  GotoEvents = 7,
  GotoEvents_Totaliser = 8,
  GotoEvents_Leaderboard = 9,
  GotoSocial = 10,
  GotoSocial_Activity = 11,
  GotoSocial_Friends = 12,
  GotoSocial_Newsfeed = 13,
  GotoProfile_Journey = 14,
  GotoProfile_Stats = 15,
  GotoSeason = 16,
  GotoThirdPartyLogin = 17
};

// Opens the screen that a story's button names. This is a service of the menus and not part of the dialog, because the
// dialog is destroyed before the screen has opened.
class NewsfeedActions final : public Object {
 public:
  using Action = NewsfeedActionButtonAction;

  // Finds the action with this exact name or number. Returns nullopt for other texts.
  static std::optional<Action> GetButtonAction(std::string_view actionString);
  static bool IsValidAction(std::string_view actionString) { return GetButtonAction(actionString).has_value(); }
  const sharedlang::Translation* GetTranslationForButtonAction(Action action) const;

  // Asks the story's dialog to close, and opens the screen.
  void Perform(Action action, const NewsfeedElementBehaviourActions& behaviourActions);

 private:
  Task<> PerformActionCoroutine(Action action);
  Task<> GoHome();
  Task<> GoToSocialTab(Action action, SocialTab tab);
  Task<> GoToTotaliser();
  Task<> GoToProfile(ProfileScreenTab tab);
  Task<> GoToOptions();

  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LiveOpsTotaliserEventsFrontEnd> totaliserEvents;
  Inject<MainMenuController> mainMenuController;
  Inject<ProfileScreenController> profileScreenController;
  Inject<ScreenManager> screenManager;
  Inject<SeasonsAtHome> seasonsAtHome;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
};

}  // namespace lumaro
