/*
 * Runs a screen cover from fade-in to its own destruction, held open by lock tokens. Setup blocks
 * the input and places the cover, and Lock hands out tokens. Once no token is held for long
 * enough, OnLateUpdate starts the fade-out. The fading code reports back through OnFadedIn and
 * OnFadedOut, which advance the state and run the callbacks of the locks.
 */
#include "game/componentlibrary/toolkit/QVUITransition.h"

#include "core/time/FrameClock.h"
#include "game/componentlibrary/toolkit/QVRootUI.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

// ---- QVUITransitionLock

QVUITransitionLock* QVUITransitionLock::SetOnFadedIn(Callback<> action) {
  fadedIn = std::move(action);
  return this;
}

QVUITransitionLock* QVUITransitionLock::SetOnFadedOut(Callback<> action) {
  fadedOut = std::move(action);
  return this;
}

QVUITransitionLock* QVUITransitionLock::FastForward() {
  if (Parent) Parent->FastForward();
  return this;
}

bool QVUITransitionLock::Is(QVUITranstionState state) const { return Parent && Parent->State() == state; }

bool QVUITransitionLock::Transitioning() const { return Parent && Parent->Transitioning(); }

// Also ends if the fade-in is cut short or the transition is destroyed, because FadingIn is then
// false.
Task<> QVUITransitionLock::WaitForFadeIn() {
  while (FadingIn()) co_await NextFrame();
}

Task<> QVUITransitionLock::WaitForFadeOut() {
  co_await NextFrame();
  while (!FadedOut()) co_await NextFrame();
}

// ---- QVUITransition

void QVUITransition::Setup(QVRootUI& root) {
  if (!interactionLock) interactionLock = root.LockInteraction();
  if (Placement()->Parent() != root.TransitionLayer().get())
    Placement()->SetParent(root.TransitionLayer(), /*keepWorldPlacement=*/false);
  Owner()->SetActive(true);
}

Ref<QVUITransitionLock> QVUITransition::Lock() {
  Ref<QVUITransitionLock> lock = locker->Retain();
  lock->Parent = this;
  givenLocks.push_back(lock);
  return lock;
}

void QVUITransition::OnLateUpdate() {
  // A new lock resets the timer. With a delay of 0.05 and frames of 0.02 seconds, the sums are
  // 0.02, 0.04 and 0.06, so the third frame starts the fade-out, even during a fade-in.
  if (!locker->Unlocked() || !Transitioning()) {
    delayedBeforeRelease = 0;
    return;
  }
  delayedBeforeRelease += FrameClock::Current().DeltaTime();
  if (delayedBeforeRelease <= DelayBeforeRelease) return;
  // Set before DoFadeOut, so an implementation that calls OnFadedOut at once doesn't have its
  // state overwritten.
  state = QVUITranstionState::FadingOut;
  DoFadeOut(/*instantly=*/false);
}

void QVUITransition::OnFadedIn() {
  // A late report must not bring a transition back that is already fading out.
  if (state != QVUITranstionState::FadingIn) return;
  state = QVUITranstionState::FadedIn;
  locker->ForEachLockToken([](QVUITransitionLock& lock) {
    if (lock.fadedIn) lock.fadedIn();
  });
}

void QVUITransition::OnFadedOut() {
  // A second report does nothing, so the callbacks run once.
  if (std::exchange(state, QVUITranstionState::FadedOut) == QVUITranstionState::FadedOut) return;
  for (const Ref<QVUITransitionLock>& lock : std::exchange(givenLocks, {}))
    if (lock->fadedOut) lock->fadedOut();
  if (interactionLock) interactionLock->Release();
  Destroy(Owner());
}

void QVUITransition::OnDestroyed() {
  // Covers a transition destroyed before its fade-out has finished, which would otherwise leave
  // the input locked.
  if (interactionLock) interactionLock->Release();
  givenLocks.clear();
}

void QVUITransition::SetText(const std::string& text, int) {
  if (TextLbl) TextLbl->SetText(text);
}

void QVUITransition::SetProgress(float share) {
  progress = share;
  UpdateVisualProgress();
}

void QVUITransition::UpdateVisualProgress() {
  if (!ProgressSlider) return;
  ProgressSlider->Owner()->SetActive(progress >= 0);
  ProgressSlider->SetValue(progress);
}

// ---- QVUIDefaultTransition

void QVUIDefaultTransition::OnCreated() {
  constexpr float kOverhang = 10;
  img = Owner()->AddComponent<RawImage>();
  img->SetTint({0, 0, 0, 0});
  QVUIExtensions::StretchToParent(*GetComponent<RectTransform>(), Vec2{-kOverhang, -kOverhang});
  TextLbl = SceneObject::Create("Text", Placement())->AddComponent<Label>();
  QVUIExtensions::StretchToParent(*TextLbl->GetComponent<RectTransform>());
  TextLbl->SetTypeface(Theme::TypeOf(TextRole::Body).font);
  TextLbl->SetAlignment(TextAlignment::Center);
  TextLbl->SetSize(42);
}

void QVUIDefaultTransition::OnUpdate() {
  const float seconds = FrameClock::Current().UnscaledDeltaTime();
  if (State() == QVUITranstionState::FadingIn) {
    // The limit makes the alpha exactly 1, which the comparison below needs. A frame of 0.125
    // seconds adds 0.25, so four frames suffice.
    img->SetTint({0, 0, 0, std::min(img->Tint().a + seconds / FadeInTime, 1.0f)});
    if (img->Tint().a == 1) OnFadedIn();
  } else if (State() == QVUITranstionState::FadingOut) {
    // Starts from the alpha reached so far: from 0.5 it takes 0.375 seconds.
    img->SetTint({0, 0, 0, std::max(img->Tint().a - seconds / FadeOutTime, 0.0f)});
    if (img->Tint().a == 0) OnFadedOut();
  }
}

}  // namespace lumaro
