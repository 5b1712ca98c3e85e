#pragma once
#include "engine/scene/RectTransform.h"
#include "game/ui/UIElement.h"
#include "model/config.fwd.h"

namespace lumaro {

class RewardElementTexts;
class SwayText;
class UIButton;
class UiElementVerticalTracker;

// A bubble at a reward that says what it is, until the next touch.
class RewardDetailsPopup final : public UIElement {
 public:
  // nothing, where there are no words for it
  void Setup(const config::BaseRewardTemplate& reward, RectTransform& anchor);
  void SetupForNotClaimable(const config::BaseRewardTemplate& reward, RectTransform& anchor);
  void Hide() { Owner()->SetActive(false); }

  void OnInjected() override;

 private:
  void Show(const std::string& words, RectTransform& anchor);

  Inject<RewardElementTexts> rewardElementTexts;
  Ref<UiElementVerticalTracker> tracker;
  Ref<SwayText> text;
  Ref<UIButton> closeBtn;

 public:
  using Authored =
      Fields<UIElement, &RewardDetailsPopup::tracker, &RewardDetailsPopup::text, &RewardDetailsPopup::closeBtn>;
};

}  // namespace lumaro
