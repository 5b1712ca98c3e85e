#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"

namespace lumaro {

// Chooses one of the named Dovudoru configurations. Nothing provides configurations yet, so the list is empty.
class QAOverlayDovudoruElement final : public QAOverlayElement {
 protected:
  void Build(PanelRows rows) override;

 private:
  void SetupScripts();
  void HandleScripsRunSelected();

  std::vector<std::string> DovudoruConfigNames;
  Ref<SceneObject> configsVisuals;
  Ref<Dropdown> dovudoruConfigsDropdown;

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
