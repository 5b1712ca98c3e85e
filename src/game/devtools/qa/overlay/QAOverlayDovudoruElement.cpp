/*
 * Builds a panel whose dropdown and Run button stay hidden until a tap on the list button.
 * SetupScripts then fills the dropdown and shows them. Run closes the whole dialog if the selected
 * index lies within the list.
 */
#include "game/devtools/qa/overlay/QAOverlayDovudoruElement.h"

#include "game/devtools/qa/overlay/QAOverlayDialog.h"

namespace lumaro {

void QAOverlayDovudoruElement::Build(PanelRows rows) {
  rows.Heading("Dovudoru");
  rows.Button("List the configurations", {this, &QAOverlayDovudoruElement::SetupScripts});
  PanelRows configurations = rows.Group();
  configsVisuals = configurations.Area();
  dovudoruConfigsDropdown = configurations.Choice();
  configurations.Button("Run", {this, &QAOverlayDovudoruElement::HandleScripsRunSelected});
  configsVisuals->SetActive(false);
}

void QAOverlayDovudoruElement::SetupScripts() {
  ShowOptions(*dovudoruConfigsDropdown, DovudoruConfigNames);
  configsVisuals->SetActive(true);
}

void QAOverlayDovudoruElement::HandleScripsRunSelected() {
  // An empty list has index 0 and size 0, so the dialog stays open.
  if (dovudoruConfigsDropdown->Value() < static_cast<int>(DovudoruConfigNames.size()))
    GetComponentInParent<QAOverlayDialog>()->Close();
}

}  // namespace lumaro
