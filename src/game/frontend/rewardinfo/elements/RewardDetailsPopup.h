#pragma once
#include "engine/scene/RectTransform.h"
#include "game/ui/UIElement.h"
#include "model/config/rewards.fwd.h"

namespace lumaro {

class FlowMotion;
class RewardElementTexts;
class SwayText;
class UIButton;
class UiElementVerticalTracker;

// A bubble that explains a reward. It disappears with the next touch.
class RewardDetailsPopup final : public UIElement {
 public:
  // Shows nothing if there is no text for the reward.
  void Setup(const config::BaseRewardTemplate& reward, RectTransform& anchor);
  void SetupForNotClaimable(const config::BaseRewardTemplate& reward, RectTransform& anchor);
  void Hide();

  void OnInjected() override;

 private:
  void Show(const std::string& words, RectTransform& anchor);
  Task<> HideSlowly();

  Inject<RewardElementTexts> rewardElementTexts;
  Ref<UiElementVerticalTracker> tracker;
  Ref<SwayText> text;
  Ref<UIButton> closeBtn;
  Ref<FlowMotion> showAnimation, hideAnimation;  // can be null
  TaskHandle hiding;

 public:
  using Authored =
      Fields<UIElement, &RewardDetailsPopup::tracker, &RewardDetailsPopup::text, &RewardDetailsPopup::closeBtn,
             &RewardDetailsPopup::showAnimation, &RewardDetailsPopup::hideAnimation>;
};

}  // namespace lumaro
