#include "game/frontend/profile/cosmetics/CosmeticUnlockedDialogs.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/ScrollView.h"
#include "game/frontend/profile/customisations/CosmeticElements.h"
#include "game/frontend/rewardinfo/elements/CosmeticPicture.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/cosmetics.h"
#include "model/liveopsemojiconfig.h"

namespace lumaro {

void CosmeticUnlockedDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButton);
}

void CosmeticUnlockedDialog::Setup(const Cosmetic& won, Callback<> whenClosed) {
  cosmetic = won;
  onComplete = std::move(whenClosed);
}

Task<> CosmeticUnlockedDialog::TransitionIn() {
  const std::uint32_t unlockedId = cosmetic.callingCard ? cosmetic.callingCard->id : cosmetic.emoji->id;
  picture->Setup(cosmetic);
  collection->TransitionIn({.Unlocked = unlockedId, .SendSelectionAuditOnClick = false});
  const Ref<CosmeticElement> unlocked = collection->GetElement(unlockedId);
  co_await UIDialog::TransitionIn();
  if (!unlocked) co_return;
  ScrollTo(*unlocked);
  co_await unlocked->PlayUnlock();
}

// Scrolls the element to the middle of the view, if possible.
void CosmeticUnlockedDialog::ScrollTo(const CosmeticElement& element) {
  const Rect rows = scrollRect->content->Rect();
  const float visible = As<RectTransform>(scrollRect->content->Parent())->Rect().height;
  if (rows.height <= visible) return;
  const float aboveBottom = scrollRect->content->InverseTransformPoint(element.Placement()->Position()).y - rows.y;
  engine::ScrollTo(
      *scrollRect, {0, std::clamp((aboveBottom - visible / 2) / (rows.height - visible), 0.0f, 1.0f)}, 0.3f);
}

void CosmeticUnlockedDialog::OnTransitionOutComplete() {
  UIDialog::OnTransitionOutComplete();
  collection->TransitionOut();
  if (onComplete) std::exchange(onComplete, {})();
}

}  // namespace lumaro
