#include "game/frontend/tutorials/popups/TutorialPopupBubbleUi.h"

#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Touchable.h"
#include "game/app/events/AutoDetach.h"
#include "game/frontend/tutorials/popups/UiElementVerticalTracker.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/ui/layout/LayerLayout.h"
#include "game/ui/widgets/IFtueTaggableUi.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

static void CopyLayout(const RectTransform& from, RectTransform& to) {
  to.SetLocalScale(from.LocalScale());
  to.SetAnchorMin(from.AnchorMin());
  to.SetAnchorMax(from.AnchorMax());
  to.SetPivot(from.Pivot());
  to.SetSizeDelta(from.SizeDelta());
  to.SetAnchoredPosition3D(from.AnchoredPosition3D());
}

void TutorialPopupBubbleUi::OnInjected() {
  BaseTutorialPopupUi::OnInjected();
  AutoSignalDetach::Add(
      *clickedDispatcher,
      {this,
       [this](const UIButtonClickedEvent& clicked) {
         if (clicked.Button != closeBtn) Close();
       }},
      *this);
}

bool TutorialPopupBubbleUi::HasOnDismissActions() const {
  return actionTemplate && !actionTemplate->onDismissAction.empty();
}

void TutorialPopupBubbleUi::Setup(const Ptr<config::ShowTutorialPopupAction>& action) {
  actionTemplate = action;
  BaseTutorialPopupUi::Setup(action);
  if (closeBtn) closeBtn->SetInteractable(!action->blockPopupBubbleClose);
  if (action->tapAnywhereToClose || HasOnDismissActions()) AddTapCatcher();
  const std::string& targetId =
      action->pointToTriggerable_id.empty() ? action->pointToUiElement : action->pointToTriggerable_id;
  IFtueTaggableUi* tagged = tracker && !targetId.empty() ? ftueTaggables->FindLastActiveElementById(targetId) : nullptr;
  if (!tagged || !tagged->FtueTaggableGameObject()) return;
  if (auto* target = As<RectTransform>(tagged->FtueTaggableGameObject()->Transform())) Track(*target);
}

void TutorialPopupBubbleUi::AddTapCatcher() {
  if (hiddenBg) return;
  hiddenBg = SceneObject::Create("HiddenTapCatcher", Placement());
  QVUIExtensions::StretchToParent(*hiddenBg->AddComponent<RectTransform>());
  hiddenBg->AddComponent<Touchable>();
  hiddenBg->AddComponent<Button>()->OnClick.Add(this, &TutorialPopupBubbleUi::CloseBtnClicked);
  hiddenBg->Transform()->SetAsFirstSibling();
}

void TutorialPopupBubbleUi::Track(RectTransform& target) {
  if (HasOnDismissActions()) Lift(target);
  tracker->ArrowDirection = actionTemplate->arrowDirection;
  const Vec2 offset{static_cast<float>(actionTemplate->panelOffsetX), static_cast<float>(actionTemplate->panelOffsetY)};
  tracker->StartTracking(leftBehindTransform ? *leftBehindTransform : target, offset,
                         static_cast<float>(actionTemplate->panelWidthOverride));
}

// Moves the target above everything else. A placeholder keeps its position and size in the layout.
void TutorialPopupBubbleUi::Lift(RectTransform& target) {
  const Vec2 size{target.Rect().width, target.Rect().height};
  SceneObject* marker = SceneObject::Create("TEMP_FTUE", target.Parent());
  leftBehindTransform = marker->AddComponent<RectTransform>();
  leftBehindTransform->SetSiblingIndex(target.SiblingIndex());
  CopyLayout(target, *leftBehindTransform);
  auto* room = marker->AddComponent<LayoutElement>();
  room->preferredWidth = size.x;
  room->preferredHeight = size.y;

  liftedTransform = &target;
  target.SetParent(Placement());
  target.SetAnchorMin({0.5f, 0.5f});
  target.SetAnchorMax({0.5f, 0.5f});
  target.SetSizeDelta(size);
  target.SetSiblingIndex(hiddenBg->Transform()->SiblingIndex() + 1);
  OnLateUpdate();
}

void TutorialPopupBubbleUi::OnLateUpdate() {
  if (liftedTransform && leftBehindTransform) liftedTransform->SetPosition(leftBehindTransform->Position());
}

void TutorialPopupBubbleUi::PutBack() {
  const Ref<RectTransform> target = std::exchange(liftedTransform, nullptr),
                           marker = std::exchange(leftBehindTransform, nullptr);
  if (!marker) return;
  if (target) {
    QVUIExtensions::PlaceBehind(*target, *marker);
    CopyLayout(*marker, *target);
  }
  marker->Owner()->SetActive(false);
  Destroy(marker->Owner());
}

void TutorialPopupBubbleUi::Close(Callback<> onComplete) {
  if (CanClose()) PutBack();
  BaseTutorialPopupUi::Close(std::move(onComplete));
}

void TutorialPopupBubbleUi::CloseBtnClicked() {
  if (!CanClose()) return;
  Close();
  if (HasOnDismissActions()) actionsSystem->Run(ActionRequest::FromActions(actionTemplate->onDismissAction));
}

}  // namespace lumaro
