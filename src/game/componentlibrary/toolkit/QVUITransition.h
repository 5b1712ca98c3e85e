#pragma once
#include "core/callbacks/QVLocker.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Slider.h"

namespace lumaro {

class QVRootUI;
class QVUITransition;

enum class QVUITranstionState { FadingIn, FadedIn, FadingOut, FadedOut };

// Keeps a transition visible until the lock is released.
class QVUITransitionLock final : public LockToken {
 public:
  Weak<QVUITransition> Parent;

  QVUITransitionLock* SetOnFadedIn(Callback<> action);  // only called if the lock is still held
  QVUITransitionLock* SetOnFadedOut(Callback<> action);
  QVUITransitionLock* FastForward();
  Task<> WaitForFadeIn();
  Task<> WaitForFadeOut();

  // When the transition was destroyed, FadedIn and FadedOut both return true.
  bool Transitioning() const;
  bool FadingIn() const { return Is(QVUITranstionState::FadingIn); }
  bool FadedIn() const { return !Parent || Is(QVUITranstionState::FadedIn); }
  bool FadingOut() const { return Is(QVUITranstionState::FadingOut); }
  bool FadedOut() const { return !Parent || Is(QVUITranstionState::FadedOut); }

 private:
  friend class QVUITransition;
  bool Is(QVUITranstionState state) const;
  Callback<> fadedIn, fadedOut;
};

// Covers the screen and locks the input. It starts with a fade-in. Shortly after its last lock was released, it fades
// out and destroys itself.
class QVUITransition : public Component {
 public:
  float DelayBeforeRelease = 0.05f;  // seconds

  void Setup(QVRootUI& root);
  Ref<QVUITransitionLock> Lock();
  void ReleaseAllLocks() { locker->ReleaseAll(); }

  QVUITranstionState State() const { return state; }
  bool Transitioning() const { return state == QVUITranstionState::FadingIn || state == QVUITranstionState::FadedIn; }
  virtual void FastForward() {}
  virtual void SetText(const std::string& text, int index);
  virtual float Progress() const { return progress; }
  virtual void SetProgress(float share);  // below 0: hides the bar

  // Called by the code or animation that fades the transition.
  virtual void OnFadedIn();
  virtual void OnFadedOut();

  void OnStarted() override { DoFadeIn(/*instantly=*/false); }
  void OnLateUpdate() override;
  void OnDestroyed() override;

 protected:
  virtual void DoFadeIn(bool instantly) = 0;
  virtual void DoFadeOut(bool instantly) = 0;
  virtual void UpdateVisualProgress();

  Ref<Label> TextLbl;  // can be null, like the slider
  Ref<Slider> ProgressSlider;

 private:
  QVUITranstionState state = QVUITranstionState::FadingIn;
  Ref<BaseLocker<QVUITransitionLock>> locker = New<BaseLocker<QVUITransitionLock>>();
  std::vector<Ref<QVUITransitionLock>> givenLocks;  // also released locks, because they are informed about the fade-out
  Ref<LockToken> interactionLock;
  float delayedBeforeRelease = 0;
  float progress = 0;

 public:
  using Authored = Fields<Component, &QVUITransition::DelayBeforeRelease, &QVUITransition::TextLbl,
                          &QVUITransition::ProgressSlider, &QVUITransition::OnFadedIn, &QVUITransition::OnFadedOut>;
};

// Fades to black and back. It can show a text.
class QVUIDefaultTransition final : public QVUITransition {
 public:
  using Needs = RectTransform;
  static constexpr float FadeInTime = 0.5f, FadeOutTime = 0.75f;  // seconds

  void OnCreated() override;
  void OnUpdate() override;
  using Authored = Fields<QVUITransition>;

 private:
  void DoFadeIn(bool) override {}
  void DoFadeOut(bool) override {}

  Ref<RawImage> img;
};

// A transition with an animation in its template. The animation must call OnFadedIn and OnFadedOut.
class QVUIAnimationTransition final : public QVUITransition {
  void DoFadeIn(bool) override {}
  void DoFadeOut(bool) override {}

 public:
  using Authored = Fields<QVUITransition>;
};

}  // namespace lumaro
