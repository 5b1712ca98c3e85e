#pragma once
#include "core/objects/Inject.h"
#include "core/tasks/Task.h"

namespace lumaro {

class ContextScreens;
class CreateProfileScreenController;
class MainMenuController;

// The front end as a whole: entered with one flow, and left for a song.
class FrontendState final : public Object {
 public:
  enum class FlowType { None, Main, CreateProfile, Events };
  Task<> SwitchToFlowCoroutine(FlowType type);
  Task<> CleanupFrontend();

 private:
  Inject<MainMenuController> mainMenu;
  Inject<CreateProfileScreenController> createProfile;
  Inject<ContextScreens> screens;
};

}  // namespace lumaro
