#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/frontend/navigation/SocialTab.h"
#include "game/frontend/news/sections/NewsfeedActionButtonAction.h"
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
