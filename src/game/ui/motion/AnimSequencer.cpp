#include "game/ui/motion/AnimSequencer.h"

#include "game/ui/motion/UIAnimAction.h"

namespace lumaro {

// The first steps start shortly after the animation itself. By then, Prepare has set the start state of their targets.
static constexpr float kFirstStep = 0.001f;
static constexpr float kLoopsOfEndless = 10;  // for the duration of an endless animation

// ---- Creation

void AnimSequencer::OnAuthored() {
  std::erase_if(Steps, [](auto& step) { return !step; });
  std::vector<UIAnimAction::ValidationResult> problems;
  for (auto& step : Steps) {
    step->OnLoaded();
    std::erase_if(step->actions, [](auto& action) { return !action; });
    step->Initialise(*this);
    for (auto& action : step->actions) action->ValidateAction(problems);
  }
  for (auto& problem : problems)
    Logger::WarnCh("UI", Concat("Animation '", Name(), "': ", problem.Title, " ", problem.Message));
  UpdateTimings();
}

void AnimSequencer::UpdateTimings() {
  float time = 0, stride = 0, length = 0;
  for (auto& step : Steps) {
    const float stepLength = step->UpdateTiming(time, stride);
    length = std::max(length, step->StartTime() - step->Delay + stepLength);
  }
  SetDurations(length);
}

void AnimSequencer::SetDurations(float length) {
  const LoopSettings& loops = Settings.LoopSettings;
  durationOneLoop = length + Settings.Delay;
  duration = length * (loops.IsEndless() ? kLoopsOfEndless : static_cast<float>(loops.FiniteCount())) + Settings.Delay;
}

void AnimSequencer::Cache(bool force) {
  if (isCached && !force) return;
  UpdateTimings();
  resetMap.Clear();
  for (auto& step : Steps) step->Initialise(*this);
  for (auto& step : Steps) step->Cache(resetMap);
  isCached = true;
}

void AnimSequencer::Create(bool invokeReset) {
  Cache();
  isCreated = false;
  sequence.Kill();
  sequence = Sequence::Create();
  sequence.KeepWhenDone()
      .Target(this)
      .Id(Owner()->Name())
      .Phase(Settings.UpdateType, Settings.IsIndependentUpdate)
      .Delay(Settings.Delay);
  sequence.OnStart().Add({this, [this] { Settings.OnSequenceStart.Invoke(); }});
  sequence.OnComplete().Add(this, &AnimSequencer::OnComplete);
  sequence.OnRewind().Add({this, [this] { Settings.OnSequenceRewind.Invoke(); }});

  preparationMap.Clear();
  for (auto& step : Steps) step->Prepare(preparationMap);
  sequence.InsertCallback(0, {this, &AnimSequencer::PrepareFirstLoop}, CallbackKind::State);

  float time = kFirstStep, stride = 0, length = 0;
  for (auto& step : Steps) {
    step->Perform(sequence, time, stride);
    if (step->Flow == AnimSequencerStep::FlowTypes::Independent)
      length = std::max(length, step->Delay + step->Duration);
  }
  length = std::max(length, time + stride);
  SetDurations(length);
  sequence.ExtendTo(length);  // needed if a target is missing: a caller that waits for the end must still reach it
  const LoopSettings& loops = Settings.LoopSettings;
  if (loops.IsEndless() || loops.FiniteCount() > 1) sequence.Loops(loops.LoopCount, loops.LoopType);
  if (invokeReset) resetMap.InvokeActions();
  isCreated = true;
}

void AnimSequencer::PrepareFirstLoop() {
  if (sequence.CurrentLoop() == 0) Prepare();
}

void AnimSequencer::OnComplete() {
  Settings.OnSequenceComplete.Invoke();
  if (Settings.DisableOnComplete && Owner()) Owner()->SetActive(false);
}

void AnimSequencer::RestoreToOriginalState() const {
  if (isCreated) resetMap.InvokeActions();
}

void AnimSequencer::Clean() {
  if (!sequence) return;
  resetMap.InvokeActions();
  resetMap.Clear();
  preparationMap.Clear();
  isCached = isCreated = isSkipped = false;
  sequence.Kill();
  sequence = Sequence();
}

// ---- Playback

void AnimSequencer::Begin(float timeScale, bool activate) {
  if (!isCreated || !sequence.IsAlive()) Create();  // other code may have killed all tweens of this object
  if (activate && Settings.ActivateOnBegin) {
    isBeginning = true;
    Owner()->SetActive(true);
    isBeginning = false;
  }
  isSkipped = false;
  speed = timeScale;
  sequence.SetTimeScale(timeScale);
}

void AnimSequencer::PlayFromStart(float timeScale) {
  if (IsPlaying()) sequence.Complete(/*withCallbacks=*/true);
  Begin(timeScale, /*activate=*/true);
  sequence.Restart();
}

void AnimSequencer::PlayFromEnd(float timeScale) {
  Begin(timeScale, /*activate=*/true);
  sequence.GoTo(duration);
  sequence.PlayBackwards();
}

void AnimSequencer::PlayForward(float timeScale) {
  Begin(timeScale, /*activate=*/true);
  sequence.PlayForward();
}

void AnimSequencer::PlayBackwards(float timeScale) {
  Begin(timeScale, /*activate=*/false);
  sequence.PlayBackwards();
}

void AnimSequencer::TriggerFromEvent(SequenceEventActions eventAction, float timeScale) {
  switch (eventAction) {
    case SequenceEventActions::PlayFromStart: return PlayFromStart(timeScale);
    case SequenceEventActions::PlayFromEnd: return PlayFromEnd(timeScale);
    case SequenceEventActions::PlayForward: return PlayForward(timeScale);
    case SequenceEventActions::PlayBackwards: return PlayBackwards(timeScale);
  }
}

Task<> AnimSequencer::PlayCoroutine(SequenceEventActions eventAction, float timeScale) {
  TriggerFromEvent(eventAction, timeScale);
  while (IsPlaying()) co_await NextFrame();
}

void AnimSequencer::Pause() {
  if (IsPlaying()) sequence.Pause();
}

void AnimSequencer::SetPosition(float seconds) {
  if (isCreated && sequence.IsAlive()) sequence.GoTo(seconds);
}

void AnimSequencer::Rewind(bool includeDelay) {
  if (isCreated && sequence.IsAlive()) sequence.Rewind(includeDelay);
}

void AnimSequencer::Skip() {
  if (!IsPlaying()) return;
  isSkipped = true;
  sequence.Complete(/*withCallbacks=*/true);
}

void AnimSequencer::Skip(bool waitForEndOfLoop) {
  if (!waitForEndOfLoop) return Skip();
  StopCoroutine(pendingSkip);
  pendingSkip = StartCoroutine(SkipAtEndOfLoop());
}

Task<> AnimSequencer::SkipAtEndOfLoop() {
  const int loop = sequence ? sequence.CurrentLoop() : 0;
  while (sequence.IsAlive() && !sequence.IsComplete() && sequence.CurrentLoop() == loop) co_await NextFrame();
  if (!sequence.IsAlive()) co_return;
  sequence.Pause();  // an endless animation has no end to skip to
  isSkipped = true;
  if (!sequence.IsComplete()) sequence.Complete(/*withCallbacks=*/true);
}

void AnimSequencer::SpeedUp(float factor) {
  speed *= factor;
  if (sequence) sequence.SetTimeScale(speed);
}

Tween AnimSequencer::DOPosition(float position, float seconds) {
  if (!sequence) return {};
  return ValueTo(Func<float>(this, &AnimSequencer::Time), {this, &AnimSequencer::SetPosition}, position, seconds)
      .Target(this);
}

// ---- Triggers

void AnimSequencer::OnReached(Moment moment) {
  auto is = [moment](auto trigger) { return static_cast<int>(trigger) == static_cast<int>(moment); };
  if (is(Settings.Caching)) WhenLaidOut(&AnimSequencer::CacheOnce);
  if (is(Settings.Creation)) WhenLaidOut(&AnimSequencer::CreateWithReset);
  if (is(Settings.Activation) && !isBeginning && !IsPlaying()) WhenLaidOut(&AnimSequencer::PlayFromStart);
}

static Task<> After(int frames, Callback<> action) {
  while (frames-- > 0) co_await NextFrame();
  action();
}

void AnimSequencer::WhenLaidOut(void (AnimSequencer::*action)()) {
  if (Settings.LayoutGroupFrameDelay <= 0) return (this->*action)();
  StartCoroutine(After(Settings.LayoutGroupFrameDelay + 1, {this, action}));
}

void AnimSequencer::OnEnabled() {
  if (!Settings.EventTag.empty()) SequenceEvents->Of(Settings.EventTag).AddUnique(this, &AnimSequencer::HandleEvent);
  OnReached(Moment::OnEnable);
}

void AnimSequencer::OnDisabled() {
  if (Settings.DisableBehaviour == UIAnimSequencerSettings::DisableBehaviours::Skip) Skip();
  if (Settings.DisableBehaviour == UIAnimSequencerSettings::DisableBehaviours::Rewind) Rewind();
  if (!Settings.EventTag.empty()) SequenceEvents->Of(Settings.EventTag).Remove(this, &AnimSequencer::HandleEvent);
  Pause();
}

void AnimSequencer::OnDestroyed() {
  for (AuthoredEvent* event : {&Settings.OnSequenceStart, &Settings.OnSequenceComplete, &Settings.OnSequenceRewind})
    event->RemoveAll();
  if (!sequence) return;
  sequence.Kill();
  sequence = Sequence();
  for (auto& step : Steps) step->OnDestroy();
}

}  // namespace lumaro
