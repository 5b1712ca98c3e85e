#pragma once
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class MusicKitUIExportSongs;
class MusicKitUIStatus;
class MusicKitUIStorefronts;
class MusicKitUIUserDetails;
class UIButton;

// An entry in the screen's menu, such as "Export Songs 12.50%".
class MusicKitUIMainButton final : public Component {
 public:
  void Setup(const std::string& label, const Callback<>& onPress);
  void ShowProgress(std::optional<float> percent);  // nullopt hides the progress

 private:
  Ref<UIButton> button;
  std::string text;

 public:
  using Authored = Fields<Component, &MusicKitUIMainButton::button>;
};

// Shows developers the state of the connection to the music service: tokens, storefronts and the player's playlists. It
// also exports the ids of the game's songs.
class MusicKitDebugScreen final : public UIAnimationScreen {
 public:
  enum class MenuStateType { MainMenu, Status, UserDetails, Storefronts, ExportSongs };

  void SetMenuState(MenuStateType state);
  void Enter(Callback<> onTransitionComplete = {}) override;
  BackKey OnBackKey() override;  // returns to the menu first, then closes the screen
  void OnInjected() override;

 private:
  MusicKitUIMainButton& AddButton(const char* text, MenuStateType opens);

  Ref<MusicKitUIMainButton> buttonPrefab;
  Ref<FlowMultiToggle> toggleState;
  Ref<UIButton> closeButton;
  std::vector<Ref<UIButton>> backButtons;
  Ref<MusicKitUIStatus> statusUI;
  Ref<MusicKitUIUserDetails> userDetailsUI;
  Ref<MusicKitUIStorefronts> storefrontsUI;
  Ref<MusicKitUIExportSongs> exportSongsUI;
  MenuStateType mainMenuState = MenuStateType::MainMenu;

 public:
  using Self = MusicKitDebugScreen;
  using Authored =
      Fields<UIAnimationScreen, &Self::buttonPrefab, &Self::toggleState, &Self::closeButton, &Self::backButtons,
             &Self::statusUI, &Self::userDetailsUI, &Self::storefrontsUI, &Self::exportSongsUI>;
};

}  // namespace lumaro
