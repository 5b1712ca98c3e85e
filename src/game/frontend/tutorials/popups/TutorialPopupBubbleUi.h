#pragma once
#include "game/frontend/tutorials/popups/BaseTutorialPopupUi.h"
#include "model/config/onboarding.fwd.h"

namespace lumaro {

class ActionsSystem;
class FtueTaggedUis;
class UiElementVerticalTracker;
struct UIButtonClickedEvent;

// A speech bubble that points at a UI element. A tap on any button closes it. If its action has dismiss actions, the
// bubble draws the element above everything else. Then the player can tap the element, or tap beside it to run the
// dismiss actions.
class TutorialPopupBubbleUi final : public BaseTutorialPopupUi {
 public:
  void Setup(const Ptr<config::ShowTutorialPopupAction>& action) override;
  void Close(Callback<> onComplete = {}) override;
  void Track(RectTransform& target);  // for a target without a tag; call it after Setup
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
  Ref<RectTransform> liftedTransform, leftBehindTransform;  // the target, and its placeholder in the layout
  Ref<SceneObject> hiddenBg;

 public:
  using Authored = Fields<BaseTutorialPopupUi, &TutorialPopupBubbleUi::tracker>;
};

}  // namespace lumaro
