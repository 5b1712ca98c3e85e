#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"

namespace lumaro {

// Selects one of the Dovudoru configurations by name. The list is always empty, because nothing provides
// configurations.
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
