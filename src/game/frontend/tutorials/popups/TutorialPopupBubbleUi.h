#pragma once
#include "game/frontend/tutorials/popups/BaseTutorialPopupUi.h"

namespace lumaro {

class ActionsSystem;
class FtueTaggedUis;
class UiElementVerticalTracker;
struct UIButtonClickedEvent;

// A speech bubble that points at a tagged piece of UI. Any button of the game closes it.
// One with dismiss actions leaves the player two ways: its target, lifted above all else, or a tap beside it, which
// runs them.
class TutorialPopupBubbleUi final : public BaseTutorialPopupUi {
 public:
  void Setup(const Ptr<config::ShowTutorialPopupAction>& action) override;
  void Close(Callback<> onComplete = {}) override;
  void Track(RectTransform& target);  // after Setup, for a target without a tag
  bool HasOnDismissActions() const;

  void OnInjected() override;
  void OnLateUpdate() override;

 private:
  void CloseBtnClicked() override;
  void AddTapCatcher();
  void Lift(RectTransform& target);
  void PutBack();

  Inject<FtueTaggedUis> ftueTaggables;
  Inject<Signal<UIButtonClickedEvent>> clickedDispatcher;
  Inject<ActionsSystem> actionsSystem;
  Ref<UiElementVerticalTracker> tracker;
  Ptr<config::ShowTutorialPopupAction> actionTemplate;
  Ref<RectTransform> liftedTransform, leftBehindTransform;  // the target, and what keeps its place
  Ref<SceneObject> hiddenBg;

 public:
  using Authored = Fields<BaseTutorialPopupUi, &TutorialPopupBubbleUi::tracker>;
};

}  // namespace lumaro
