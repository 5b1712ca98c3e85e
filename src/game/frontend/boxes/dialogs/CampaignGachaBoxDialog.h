#pragma once
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"
#include "model/vantor.model.fwd.h"

namespace lumaro {

class Face;
class CampaignGachaBoxDialogHeaderElement;
class UIButton;

// A question about one box, which stands on the dialog's upper edge. The dialog does nothing to it: whoever asked does,
// once the player has confirmed. Template: Managed/boxes/BoxDialog.
class CampaignGachaBoxDialog : public UIDialog {
 public:
  void OnInjected() override;

 protected:
  void Setup(const logic::model::GachaBoxTO* box, Callback<> whenConfirmed);
  virtual void OnConfirmPressed() { ConfirmAndClose(); }
  void ConfirmAndClose();

  Inject<logic::CampaignGachaBoxesSystem> campaignGachaBoxesSystem;
  Ref<UIButton> confirmationButton, closeButton;
  bool confirmed = false;

 private:
  Ref<CampaignGachaBoxDialogHeaderElement> campaignBoxHeaderElement;
  Ref<Face> face;  // its name, and what is in it
  Callback<> onConfirm;

 public:
  using Self = CampaignGachaBoxDialog;
  using Authored =
      Fields<UIDialog, &Self::confirmationButton, &Self::closeButton, &Self::campaignBoxHeaderElement, &Self::face>;
};

}  // namespace lumaro
