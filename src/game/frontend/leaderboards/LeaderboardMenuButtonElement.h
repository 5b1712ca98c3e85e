#pragma once
#include "game/ui/UIElement.h"

namespace lumaro {

class FlowMotion;
class MainMenuController;
class Rooster;
class UIButton;

// Opens the league when its button is tapped. Its badge disappears when the player has opened the league, or after the
// button has faded in.
class LeaderboardMenuButtonElement final : public UIElement {
 public:
  void OnInjected() override;

 private:
  void ClearRooster();

  Inject<ICoroutineRunner> runner;
  Inject<MainMenuController> mainMenu;

  Ref<UIButton> button;
  Ref<Rooster> rooster;
  Ref<FlowMotion> FadeInAnimation;  // can be null

 public:
  using Self = LeaderboardMenuButtonElement;
  using Authored = Fields<UIElement, &Self::button, &Self::rooster, &Self::FadeInAnimation>;
};

}  // namespace lumaro
