#pragma once
#include "game/frontend/mainmenu/MainMenuModel.h"
#include "game/ui/UIAnimationScreen.h"

namespace lumaro {

class Icon;
class ScreenManager;
class UIButton;
struct MainScreenEvent;
struct SetMainMenuBackgroundEvent;

// What the player finds under a tab that has nothing for him yet: why that is, and the way back to his songs.
class EmptyTabScreen final : public UIAnimationScreen {
 public:
  void Setup(MainMenuModel::Tab tab);
  BackKey OnBackKey() override { return BackKey::BackToMain; }
  void OnInjected() override;

 private:
  Inject<Signal<MainScreenEvent>> mainScreen;
  Ref<Icon> sign;
  Ref<Label> title, text;
  Ref<UIButton> backToSongs;

 public:
  using Authored = Fields<UIAnimationScreen, &EmptyTabScreen::sign, &EmptyTabScreen::title, &EmptyTabScreen::text, &EmptyTabScreen::backToSongs>;
};

class EmptyTabController final : public Object {
 public:
  Task<> ShowCoroutine(MainMenuModel::Tab tab);
  void Shutdown();
  bool Active() const { return active; }

 private:
  Inject<EventBus> eventBus;
  Inject<ScreenManager> screenManager;
  Inject<Signal<SetMainMenuBackgroundEvent>> setBackground;
  Ref<EmptyTabScreen> screen;
  bool active = false;
};

}  // namespace lumaro
