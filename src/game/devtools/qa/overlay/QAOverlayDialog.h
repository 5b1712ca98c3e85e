#pragma once
#include "engine/ui/Toggle.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class OverlayWidget;

// The QA overlay: a screen for testers over the game. Each tab has a panel that shows and changes one part of the game.
// A tap on the floating disc folds the overlay, so that the game can be played.
// Template: Managed/devtools/QAOverlayDialog.
class QAOverlayDialog final : public UIScreen {
 public:
  void Unfold();

  BackKey OnBackKey() override;  // closes the overlay, unless it is folded
  void OnInjected() override;
  void OnUpdate() override;

 private:
  void ShowPanels();

  Ref<engine::Toggle> defaultTab;
  std::vector<Ref<engine::Toggle>> tabs;
  std::vector<Ref<SceneObject>> panels;  // in the order of the tabs
  Ref<SceneObject> unfolded;             // everything except the disc
  Ref<OverlayWidget> widget;
  bool wasUnfolded = true;

 public:
  using Self = QAOverlayDialog;
  using Authored = Fields<UIScreen, &Self::defaultTab, &Self::tabs, &Self::panels, &Self::unfolded, &Self::widget>;
};

}  // namespace lumaro
