#pragma once
#include "engine/ui/Toggle.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class OverlayWidget;

// The testers' screen over everything else: a tab for each part of the game, with a panel that can change it. A tap on
// its floating disc folds it away, so that the game can be played meanwhile. Template:
// Managed/devtools/QAOverlayDialog.
class QAOverlayDialog final : public UIScreen {
 public:
  void Unfold();

  BackKey OnBackKey() override;  // closes it, but not while it is folded away
  void OnInjected() override;
  void OnUpdate() override;

 private:
  void ShowPanels();
  void OnClose() { Close(); }

  Ref<engine::Toggle> defaultTab;
  std::vector<Ref<engine::Toggle>> tabs;
  std::vector<Ref<SceneObject>> panels;  // of the tabs, in their order
  Ref<SceneObject> unfolded;             // all but the disc
  Ref<OverlayWidget> widget;
  bool wasUnfolded = true;

 public:
  using Self = QAOverlayDialog;
  using Authored = Fields<UIScreen, &Self::defaultTab, &Self::tabs, &Self::panels, &Self::unfolded, &Self::widget>;
};

}  // namespace lumaro
