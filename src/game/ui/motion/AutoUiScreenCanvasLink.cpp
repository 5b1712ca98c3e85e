#include "game/ui/motion/AutoUiScreenCanvasLink.h"

#include "engine/ui/Canvas.h"
#include "game/app/GameObjectUtils.h"
#include "game/ui/motion/AnimSequencer.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

void AutoUiScreenCanvasLink::EnsureAttachedToTarget(Component& component) {
  AddMissingComponent<AutoUiScreenCanvasLink>(*component.Owner())->SetTarget(component);
}

void AutoUiScreenCanvasLink::EnsureAttachedToFlowMotion(AnimSequencer& sequence) {
  AddMissingComponent<AutoUiScreenCanvasLink>(*sequence.Owner())->SetFlowMotion(sequence);
}

void AutoUiScreenCanvasLink::SetTarget(Component& component) {
  target = &component;
  Attach();
}

void AutoUiScreenCanvasLink::SetFlowMotion(AnimSequencer& sequence) {
  flowMotion = &sequence;
  Attach();
}

void AutoUiScreenCanvasLink::OnStarted() {
  if (autoTarget) SetTarget(*autoTarget);
  if (parent) FollowScreen();  // the screen may have been hidden meanwhile
}

void AutoUiScreenCanvasLink::Attach() {
  if (parent || *Debug_ForceDisableAll) return;
  auto* screen = GetComponentInParent<UIScreen>();
  while (screen && !screen->DisplayCanvas())
    screen = screen->Owner()->Parent() ? screen->Owner()->Parent()->GetComponentInParent<UIScreen>() : nullptr;
  if (!screen) return;
  parent = screen;
  parent->OnScreenEnter.Add(this, &AutoUiScreenCanvasLink::OnScreenEnter);
  parent->OnScreenClose.Add(this, &AutoUiScreenCanvasLink::OnScreenClose);
  FollowScreen();
}

void AutoUiScreenCanvasLink::FollowScreen() {
  const bool hidden = parent->State() == ScreenState::Inactive || parent->State() == ScreenState::TransitioningOut;
  hidden ? OnScreenClose(parent.get()) : OnScreenEnter(parent.get());
}

void AutoUiScreenCanvasLink::OnScreenEnter(UIScreen*) {
  if (target) target->SetEnabled(true);
  if (!pausedFlowMotion || !flowMotion) return;
  flowMotion->SetEnabled(true);
  flowMotion->PlayForward();
}

void AutoUiScreenCanvasLink::OnScreenClose(UIScreen*) {
  if (target) target->SetEnabled(false);
  if (!flowMotion || !flowMotion->IsPlaying()) return;
  pausedFlowMotion = true;
  flowMotion->SetEnabled(false);  // this pauses the animation
}

void AutoUiScreenCanvasLink::OnDestroyed() {
  if (!parent) return;
  parent->OnScreenEnter.Remove(this, &AutoUiScreenCanvasLink::OnScreenEnter);
  parent->OnScreenClose.Remove(this, &AutoUiScreenCanvasLink::OnScreenClose);
}

}  // namespace lumaro
