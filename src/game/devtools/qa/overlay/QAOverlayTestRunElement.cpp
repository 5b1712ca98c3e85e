/*
 * Offers a choice of test run configurations in the overlay. The dropdown and the Run button are
 * built at once but stay hidden until SetupScripts has filled the list. Run closes the dialog when
 * the selected index is within the list.
 */
#include "game/devtools/qa/overlay/QAOverlayTestRunElement.h"

#include "game/devtools/qa/overlay/QAOverlayDialog.h"

namespace lumaro {

void QAOverlayTestRunElement::Build(PanelRows rows) {
  rows.Heading("Test runs");
  rows.Button("List the configurations", {this, &QAOverlayTestRunElement::SetupScripts});
  PanelRows configurations = rows.Group();
  configsVisuals = configurations.Area();
  testRunConfigsDropdown = configurations.Choice();
  configurations.Button("Run", {this, &QAOverlayTestRunElement::HandleScripsRunSelected});
  configsVisuals->SetActive(false);
}

void QAOverlayTestRunElement::SetupScripts() {
  ShowOptions(*testRunConfigsDropdown, TestRunConfigNames);
  configsVisuals->SetActive(true);
}

void QAOverlayTestRunElement::HandleScripsRunSelected() {
  // With no options, 0 < 0 is false and the tap has no effect.
  if (testRunConfigsDropdown->Value() < static_cast<int>(TestRunConfigNames.size()))
    GetComponentInParent<QAOverlayDialog>()->Close();
}

}  // namespace lumaro
