#pragma once
#include "engine/scene/RectTransform.h"
#include "game/ui/UIElement.h"

namespace lumaro::logic {
class UserSeasons;
}  // namespace lumaro::logic

namespace lumaro {

class CostElement;
class FlowTransition;
class UIButton;

// The button to buy the next level. It lies above the list, between the player's level and the next one.
class SeasonDialogSkipLevelBarElement final : public UIElement {
 public:
  void Refresh();
  void PositionBar(RectTransform* nextLevelRow);  // null: the bar fades out
  Callback<> OnSkipLevelSelected;

  void OnInjected() override;

 private:
  Inject<logic::UserSeasons> userSeasons;
  Ref<UIButton> skipBtn;
  Ref<CostElement> cost;
  Ref<FlowTransition> transition;

 public:
  using Authored = Fields<UIElement, &SeasonDialogSkipLevelBarElement::skipBtn, &SeasonDialogSkipLevelBarElement::cost,
                          &SeasonDialogSkipLevelBarElement::transition>;
};

}  // namespace lumaro
