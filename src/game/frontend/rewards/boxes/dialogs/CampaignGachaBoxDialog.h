#pragma once
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro {

namespace logic {
class GachaBoxSystem;
}
class Face;
class CampaignGachaBoxDialogHeaderElement;
class UIButton;

// Asks a question about one box, whose picture is at the top of the dialog. The dialog itself does not change the box:
// it calls the caller back when the player has confirmed. Template: Managed/boxes/BoxDialog.
class CampaignGachaBoxDialog : public UIDialog {
 public:
  void OnInjected() override;

 protected:
  void Setup(const vantor::model::GachaBoxTO* box, Callback<> whenConfirmed);
  virtual void OnConfirmPressed() { ConfirmAndClose(); }
  void ConfirmAndClose();

  Inject<logic::CampaignGachaBoxesSystem> campaignGachaBoxesSystem;
  Ref<UIButton> confirmationButton, closeButton;
  bool confirmed = false;

 private:
  Inject<logic::GachaBoxSystem> gachaBoxes;
  Ref<CampaignGachaBoxDialogHeaderElement> campaignBoxHeaderElement;
  Ref<Face> face;  // shows the box's name and contents
  Callback<> onConfirm;

 public:
  using Self = CampaignGachaBoxDialog;
  using Authored =
      Fields<UIDialog, &Self::confirmationButton, &Self::closeButton, &Self::campaignBoxHeaderElement, &Self::face>;
};

}  // namespace lumaro
