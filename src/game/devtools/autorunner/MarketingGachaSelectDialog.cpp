#include "game/devtools/autorunner/MarketingGachaSelectDialog.h"

#include "game/text/SwayText.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/boxes.h"
#include "model/config/game.h"

namespace lumaro {

void MarketingGachaSelectDialogElement::Setup(
    const Ptr<config::GachaBoxTemplate>& gachaBoxTemplate, Callback<int> selectedCallback) {
  title->SetLoc(gachaBoxTemplate->nameLoc());
  gachaImage->SetImage({.imageAsset = gachaBoxTemplate->boxVisualBakedImage()});
  const int id = static_cast<int>(gachaBoxTemplate->id);
  button->AddListener({this, [selectedCallback, id] {
                         if (selectedCallback) selectedCallback(id);
                       }});
}

void MarketingGachaSelectDialog::OnInjected() {
  UIDialog::OnInjected();
  gachaSelectDialogElement->Owner()->SetActive(false);
  for (config::GachaBoxTemplate& box : gameConfig->GachaBoxTemplates)
    if (box.boxVisualBakedImage()) AddSetting(&box);
  CloseAtTap(*this, closeButton);
}

void MarketingGachaSelectDialog::AddSetting(const Ptr<config::GachaBoxTemplate>& gachaBoxTemplate) {
  auto* row =
      engineFactory->InstantiateFromPrefab(gachaSelectDialogElement, gachaSelectDialogElement->Placement()->Parent());
  row->Owner()->SetActive(true);  // active before Setup, because the button writes its own text when it becomes active
  row->Setup(gachaBoxTemplate, {this, &MarketingGachaSelectDialog::Selected});
}

void MarketingGachaSelectDialog::Selected(int gachaBoxId) {
  if (!CanClose()) return;  // ignores a second tap
  if (SelectedGacha) SelectedGacha(gachaBoxId, beatmapTemplate ? static_cast<int>(beatmapTemplate->id) : 0);
  Close();
}

}  // namespace lumaro
