#include "game/ui/motion/AutoUiScreenCanvasLink.h"

#include "engine/ui/Canvas.h"
#include "game/app/GameObjectUtils.h"
#include "game/ui/motion/AnimSequencer.h"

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
  FollowScreen();  // the screen may have been hidden meanwhile
}

void AutoUiScreenCanvasLink::Attach() {
  if (*Debug_ForceDisableAll) return;
  for (Canvas* canvas = canvases.empty() ? CanvasOf(*this) : nullptr; canvas;) {
    canvases.push_back(canvas);
    canvas->OnSwitched.Add(this, &AutoUiScreenCanvasLink::FollowScreen);
    const SceneObject* outside = canvas->Owner()->Parent();
    canvas = outside ? outside->GetComponentInParent<Canvas>() : nullptr;
  }
  FollowScreen();
}

void AutoUiScreenCanvasLink::FollowScreen() {
  const bool wasHidden = isHidden;
  isHidden = std::ranges::any_of(canvases, [](const Ref<Canvas>& canvas) { return canvas && !canvas->Enabled(); });
  if (isHidden) Pause();
  else if (wasHidden) Resume();
}

void AutoUiScreenCanvasLink::Resume() {
  if (target) target->SetEnabled(true);
  if (!flowMotion || !std::exchange(pausedFlowMotion, false)) return;
  flowMotion->SetEnabled(true);
  flowMotion->PlayForward();
}

void AutoUiScreenCanvasLink::Pause() {
  if (target) target->SetEnabled(false);
  if (!flowMotion || !flowMotion->IsPlaying()) return;
  pausedFlowMotion = true;
  flowMotion->SetEnabled(false);  // this pauses the animation
}

void AutoUiScreenCanvasLink::OnDestroyed() {
  for (const Ref<Canvas>& canvas : canvases)
    if (canvas) canvas->OnSwitched.Remove(this, &AutoUiScreenCanvasLink::FollowScreen);
}

}  // namespace lumaro
