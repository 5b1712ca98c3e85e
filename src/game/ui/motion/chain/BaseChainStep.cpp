/*
 * Takes a step through its states and decides when it is done. A chain awaits PlayThrough, which
 * plays the step and then waits until it can continue; a parent with several steps starts
 * PlayBeside and asks TryFinish in every frame. Both rest on Play and DidContinueInputOccur.
 * SetStep does the work that comes with a state, so PrepareWithEvent has to come before a new play
 * to clear old input.
 */
#include "game/ui/motion/chain/BaseChainStep.h"

#include "game/app/GameObjectUtils.h"
#include "game/ui/input/AnyTouch.h"

namespace lumaro {

void BaseChainStep::PrepareWithEvent() {
  SetStep(PlaySteps::Preparing);
  Prepare();
  onPrepared.Invoke();
}

Task<> BaseChainStep::PlayThrough(OptionalSkip skipSettings, float speed, bool waitsForInput) {
  // A count works better than a flag here: a new run starts from the new number, while the old run
  // still sees that it was abandoned.
  const int before = abandonments;
  onStart.Invoke();
  SetStep(PlaySteps::Playing);
  co_await Play(skipSettings, speed);
  if (abandonments != before) co_return;
  // Has to come before the loop, because ContinueOnAnyInput accepts input only in Waiting.
  SetStep(PlaySteps::Waiting);
  while (waitsForInput && abandonments == before && !DidContinueInputOccur()) co_await NextFrame();
  if (abandonments != before && currentStep != PlaySteps::Waiting) co_return;  // the step is already playing again
  onFinish.Invoke();
  SetStep(PlaySteps::Finished);
}

Task<> BaseChainStep::PlayBeside(OptionalSkip skipSettings, float speed) {
  SetStep(PlaySteps::Playing);
  isActive = true;
  onStart.Invoke();
  co_await Play(skipSettings, speed);
  isActive = false;
}

bool BaseChainStep::TryFinish() {
  // Later calls stop here too, so onFinish is not invoked again.
  if (isSkipped || currentStep == PlaySteps::Finished) return true;
  if (isActive) return false;
  if (currentStep == PlaySteps::Playing) SetStep(PlaySteps::Waiting);
  if (!DidContinueInputOccur()) return false;
  onFinish.Invoke();
  SetStep(PlaySteps::Finished);
  return true;
}

void BaseChainStep::SetStep(PlaySteps step) {
  currentStep = step;
  if (step == PlaySteps::Playing) {
    skipEvent = false;
    continueTimer = GetTime();
    SetupGameObjects();
  } else if (step == PlaySteps::Preparing) {
    // The start of Playing does not clear continueEvent, so an event that comes before or during
    // Play still counts afterwards.
    isSkipped = continueEvent = false;
    activeSkipSettings.reset();
    // Adds the listeners only once, however often the step is prepared. Modes and buttons have to
    // be set before the first time.
    if (std::exchange(inputSetup, true)) return;
    if (continueMode == ContinueMode::ContinueOnButton && continueButton)
      continueButton->OnClick.Add(this, &BaseChainStep::ContinueEvent);
    if (skipMode == SkipMode::SkipOnButton && skipButton) skipButton->OnClick.Add(this, &BaseChainStep::SkipEvent);
  }
}

void BaseChainStep::SetupGameObjects() const {
  // An object in both lists ends up inactive.
  SetAllActive(true, activateOnPlay);
  SetAllActive(false, deactivateOnPlay);
}

double BaseChainStep::GetTime() const {
  const FrameClock& clock = FrameClock::Current();
  return timerType == TimerType::Unscaled ? clock.RealtimeSinceStartup() : clock.Time();
}

void BaseChainStep::SkipEvent() {
  if (currentStep == PlaySteps::Playing) skipEvent = true;
}

bool BaseChainStep::DidSkipInputOccur() {
  if (skipChainOverride && !skipChainOverride->CanSkip()) return false;
  if (skipMode == SkipMode::SkipOnAnyInput && AnyTouch::WentDown()) SkipEvent();
  // Takes the request even when the step is Unskippable, so that it does not linger.
  return std::exchange(skipEvent, false) && skipMode != SkipMode::Unskippable;
}

bool BaseChainStep::DidContinueInputOccur() {
  switch (continueMode) {
    case ContinueMode::ContinueAutomatically: return true;
    case ContinueMode::ContinueOnAnyInput:
      return currentStep == PlaySteps::Waiting && (AnyTouch::WentDown() || continueEvent);
    case ContinueMode::ContinueOnButton:
    case ContinueMode::ContinueOnEvent: return continueEvent;
    case ContinueMode::ContinueAfterTime: break;
  }
  // Counts from the start of Playing: a delay of 6 seconds with a SkipSpeed of 3 ends after 2.
  float delay = continueDelay;
  if (activeSkipSettings && activeSkipSettings->IsFastForward() && activeSkipSettings->SkipSpeed > 0)
    delay /= activeSkipSettings->SkipSpeed;
  else if (!isActive || isSkipped) return true;  // the time limit only matters while the step's own work is running
  return GetTime() > continueTimer + delay;
}

std::string BaseChainStep::GetWaitDetails() const {
  if (currentStep != PlaySteps::Waiting) return {};
  switch (continueMode) {
    case ContinueMode::ContinueAutomatically: return {};
    case ContinueMode::ContinueOnAnyInput: return " [Input]";
    case ContinueMode::ContinueOnButton: return " [Button]";
    case ContinueMode::ContinueOnEvent: return " [Event]";
    case ContinueMode::ContinueAfterTime: break;
  }
  // 1.26 seconds left show as 1.3, and a time that has passed shows as 0.
  const double left = std::max(0.0, continueTimer + continueDelay - GetTime());
  return Concat(" [T:", std::nearbyint(left * 10) / 10, "]");
}

// Copies settings only; the state of the current run and the listeners already added stay as they
// are.
void BaseChainStep::CopySettingsFrom(const BaseChainStep& other) {
  continueMode = other.continueMode;
  continueDelay = other.continueDelay;
  timerType = other.timerType;
  continueButton = other.continueButton;
  skipMode = other.skipMode;
  skipButton = other.skipButton;
  skipType = other.skipType;
  skipSpeed = other.skipSpeed;
  stepName = other.stepName;
  onStart = other.onStart;
  onFinish = other.onFinish;
  onPrepared = other.onPrepared;
  activateOnPlay = other.activateOnPlay;
  deactivateOnPlay = other.deactivateOnPlay;
}

}  // namespace lumaro
