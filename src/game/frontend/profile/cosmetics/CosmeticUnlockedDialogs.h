#pragma once
#include "game/frontend/rewardinfo/elements/Cosmetic.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class CosmeticElement;
class CosmeticElements;
class UIButton;

// Shows a new item in the player's collection. Template: Managed/rewards/CollectionDialog.
class CosmeticUnlockedDialog : public UIDialog {
 public:
  void Setup(const Cosmetic& won, Callback<> whenClosed);
  void OnInjected() override;

 private:
  Task<> TransitionIn() override;
  void OnTransitionOutComplete() override;
  void ScrollTo(const CosmeticElement& element);

  Ref<CosmeticElements> collection;
  Ref<ScrollView> scrollRect;
  Ref<UIButton> closeButton;

  std::uint32_t unlockedId = 0;
  Callback<> onComplete;

 public:
  using Self = CosmeticUnlockedDialog;
  using Authored = Fields<UIDialog, &Self::collection, &Self::scrollRect, &Self::closeButton>;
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
