// Dialogs for cosmetic items that did not come from a box.
#pragma once
#include "game/frontend/rewardinfo/elements/Cosmetic.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class CosmeticPicture;
class Face;
class PaperFlakes;
class UIButton;

// Shows the item. The player can select it at once. Template: Managed/rewards/CosmeticDialog.
class BaseCosmeticDialog : public UIDialog {
 public:
  void Setup(const Cosmetic& won, Callback<> whenClosed);
  void OnInjected() override;

 private:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;
  void OnTransitionOutComplete() override;
  Task<> Equip();
  void ShowEquipped(bool equipped);
  void TellTutorials(bool isShown);

  Inject<logic::VexorLegacyClient> vexorClient;
  Ref<Face> face;
  Ref<CosmeticPicture> picture;
  Ref<UIButton> closeButton, equipButton;  // `equipButton` can be null
  Ref<PaperFlakes> flakes;                 // needed only with `equipButton`
  Cosmetic cosmetic;
  Callback<> onComplete;

 public:
  using Self = BaseCosmeticDialog;
  using Authored = Fields<UIDialog, &Self::face, &Self::picture, &Self::closeButton, &Self::equipButton, &Self::flakes>;
};

class CallingCardRewardDialog final : public BaseCosmeticDialog {
 public:
  using Authored = Fields<BaseCosmeticDialog>;
};

class EmojiRewardDialog final : public BaseCosmeticDialog {
 public:
  using Authored = Fields<BaseCosmeticDialog>;
};

class ProfileIconRewardDialog final : public BaseCosmeticDialog {
 public:
  using Authored = Fields<BaseCosmeticDialog>;
};

}  // namespace lumaro
