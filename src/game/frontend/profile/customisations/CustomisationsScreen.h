#pragma once
#include "game/frontend/mainmenu/TabFlow.h"
#include "game/frontend/profile/customisations/CustomisationsScreenTab.h"
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro::logic {
class FeatureFlags;
class UserTrackSkins;
}  // namespace lumaro::logic

namespace lumaro {

class CosmeticElements;
class FtueTabsBlurBackground;
class MainMenuController;
class Rooster;
class UIButton;

// Where the player chooses how to look: a section for each kind of cosmetic. What was new in a section that the player
// has opened is new no more once he leaves.
class CustomisationsScreen final : public UIAnimationScreen {
 public:
  void GotoTab(CustomisationsScreenTab tab);
  void SetStartingTab(CustomisationsScreenTab tab);  // for the next entry
  bool TestIsTabFeatureFlagActive(CustomisationsScreenTab tab) const;
  Task<> ScrollTabToBottom();

  void Close(Callback<> onComplete = {}) override;
  BackKey OnBackKey() override { return BackKey::BackToMain; }
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;
  void OnTransitionOutComplete() override;

 private:
  void RefreshRoosters();

  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::UserTrackSkins> trackSkins;
  Inject<MainMenuController> mainMenu;

  Ref<FtueTabsBlurBackground> ftueTabBlur;  // may be missing
  std::vector<Ref<Toggle>> tabs;            // all three in the order of the tabs' names
  std::vector<Ref<Rooster>> roosters;
  std::vector<Ref<CosmeticElements>> sections;
  Ref<UIButton> closeButton;

  CustomisationsScreenTab currentTab = CustomisationsScreenTab::Avatars;
  std::vector<bool> visited;

 public:
  using Self = CustomisationsScreen;
  using Authored =
      Fields<UIAnimationScreen, &Self::tabs, &Self::roosters, &Self::sections, &Self::closeButton, &Self::ftueTabBlur>;
};

class CustomisationsScreenController final : public TabFlow {
 public:
  Task<> ShowCoroutine();
};

}  // namespace lumaro
