#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/frontend/mainmenu/MainMenuModel.h"
#include "game/frontend/playsong/PlaySongScreenController.h"

namespace lumaro {

struct ContextDisabledEvent;
class ContextScreens;

// The way around the front end: one flow at a time, and whoever sends the player somewhere asks here.
//   coroutineRunner->StartCoroutine(mainMenu->StartPlaySongFlow());
class MainMenuController final : public Object {
 public:
  enum class FlowType { None, Main, CreateProfile, Events };
  void Show() { model->SetActiveTab(MainMenuModel::Tab::None); }  // so that the first flow finds its tab changed
  Task<> SwitchToFlowCoroutine(FlowType type);

  Task<> StartPlaySongFlow(bool forced = false, PlaySongTransitionInType transitionInType = PlaySongTransitionInType::Normal);
  void EndCurrentFlows();
  Task<> CleanupFrontend();  // before a song
  bool SongFlowActive() const { return playSong->Active(); }

  void OnInjected() override;

 private:
  Inject<EventBus> eventBus;
  Inject<MainMenuModel> model;
  Inject<PlaySongScreenController> playSong;
  Inject<ContextScreens> screens;
  Inject<Signal<ContextDisabledEvent>> contextDisabled;
};

}  // namespace lumaro
