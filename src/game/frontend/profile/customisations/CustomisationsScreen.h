#pragma once
#include "game/frontend/navigation/CustomisationsScreenTab.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/navigation/TabFlow.h"
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro::logic {
class FeatureFlags;
class UserTrackSkins;
}  // namespace lumaro::logic

namespace lumaro {

class CosmeticElements;
class FtueTabsBlurBackground;
class Rooster;
class UIButton;

// Lets the player choose cosmetic items. It has a section for each kind of item. When the screen closes, new items in
// visited sections stop counting as new.
class CustomisationsScreen final : public UIAnimationScreen {
 public:
  void GotoTab(CustomisationsScreenTab tab);
  void SetStartingTab(CustomisationsScreenTab tab);  // applies to the next time the screen opens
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

  Ref<FtueTabsBlurBackground> ftueTabBlur;  // can be null
  std::vector<Ref<Toggle>> tabs;            // all three lists have the order of CustomisationsScreenTab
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
  Task<> ShowCoroutine(MenuTabRequest request) override;
  void OnInjected() override { mainMenu->AddTab(MainMenuModel::Tab::Customisations, *this); }

 private:
  Inject<MainMenuController> mainMenu;
};

}  // namespace lumaro
