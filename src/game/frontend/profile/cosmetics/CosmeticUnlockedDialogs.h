#pragma once
#include "game/frontend/rewardinfo/elements/Cosmetic.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class CosmeticElement;
class CosmeticElements;
class CosmeticPicture;
class UIButton;

// Shows a new item large, and below it the player's collection, where it is unlocked. Template:
// Managed/rewards/CollectionDialog.
class CosmeticUnlockedDialog : public UIDialog {
 public:
  void Setup(const Cosmetic& won, Callback<> whenClosed);
  void OnInjected() override;

 private:
  Task<> TransitionIn() override;
  void OnTransitionOutComplete() override;
  void ScrollTo(const CosmeticElement& element);

  Ref<CosmeticPicture> picture;
  Ref<CosmeticElements> collection;
  Ref<ScrollView> scrollRect;
  Ref<UIButton> closeButton;

  Cosmetic cosmetic;
  Callback<> onComplete;

 public:
  using Self = CosmeticUnlockedDialog;
  using Authored = Fields<UIDialog, &Self::picture, &Self::collection, &Self::scrollRect, &Self::closeButton>;
};

class CallingCardUnlockedDialog final : public CosmeticUnlockedDialog {
 public:
  using Authored = Fields<CosmeticUnlockedDialog>;
};

class EmoteUnlockedDialog final : public CosmeticUnlockedDialog {
 public:
  using Authored = Fields<CosmeticUnlockedDialog>;
};

}  // namespace lumaro
