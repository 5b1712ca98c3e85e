#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"

namespace lumaro {

// Selects one of the configurations of a test run by name. The list is always empty, because nothing provides
// configurations.
class QAOverlayTestRunElement final : public QAOverlayElement {
 protected:
  void Build(PanelRows rows) override;

 private:
  void SetupScripts();
  void HandleScripsRunSelected();

  std::vector<std::string> TestRunConfigNames;
  Ref<SceneObject> configsVisuals;
  Ref<Dropdown> testRunConfigsDropdown;

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
