#include "game/componentlibrary/motion/FurtherChainSteps.h"

#include "engine/app/Random.h"
#include "game/ui/currency/ICurrencyBar.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "model/config/game.h"

namespace lumaro {

static constexpr float kBarAppears = 0.25f;  // seconds

// ---- Clips and other steps

void AnimationChainStep::Prepare() {
  if (!anim || !clip) return;
  anim->SetClip(clip);
  clip->Sample(*anim->Owner(), 0);
}

void AnimationChainStep::Reset() {
  if (!anim || !clip) return;
  clip->Sample(*anim->Owner(), 0);
  anim->SetClip(originalClip);
}

Task<> AnimationChainStep::Play(OptionalSkip, float) {
  if (!anim || !clip) co_return;
  isActive = true;
  anim->SetClip(clip);
  if (crossFadeDuration > 0 && anim->IsPlaying()) anim->CrossFade(clip->Name(), crossFadeDuration);
  else anim->Play();
  while (anim->IsPlaying()) co_await NextFrame();
  isActive = false;
}

void AnimationChainStep::Skip(OptionalSkip) {
  if (std::exchange(isSkipped, true) || !anim || !clip) return;
  anim->Stop();  // otherwise the next frame would overwrite the end state
  clip->Sample(*anim->Owner(), clip->length);
}

void ToggleProxyChainStep::PrepToStartCondition() {
  if (!StepToToggle) return;
  StepToToggle->Create();
  StepToToggle->Prepare();
}

// ---- Functions and times

Task<> ActionChainStep::Play(OptionalSkip, float) {
  if (Action) Action();
  return {};
}

Task<> WaitForRandomSecondsChainStep::Play(OptionalSkip, float) {
  isActive = true;
  co_await Wait(Random::Range(DelayMin, DelayMax));
  isActive = false;
}

Task<> WaitForSecondsChainStep::Play(OptionalSkip skipSettings, float) {
  Begin(skipSettings);
  co_await WaitSkippable(Delay);
  End();
}

void WaitForSecondsChainStep::SkipEvent() {
  if (skipType == SkipType::Immediate) Delay = 0;
  GroupChainStep::SkipEvent();
}

// ---- Buttons

void WaitOnButtonChainStep::OnCreated() {
  for (auto& button : Buttons)
    if (button) button->AddListener({this, &WaitOnButtonChainStep::OnPressed});
}

Task<> WaitOnButtonChainStep::Play(OptionalSkip, float) {
  isActive = true;
  pressed = false;
  const LiftedInteractionLock lifted(interactionLocker);
  while (!pressed) co_await NextFrame();
  isActive = pressed = false;
}

void WaitOnButtonChainStep::Reset() {
  GroupChainStep::Reset();
  pressed = false;
}

// ---- The currency bar

Task<bool> CurrencyBarChainStep::ShowBar() {
  if (!currencyBar) co_return false;
  co_await currencyBar->EnsureLoaded();
  if (currencyBar->IsVisible()) co_return false;
  currencyBar->SetVisible(true, /*instant=*/false);
  co_await Wait(kBarAppears);
  co_return true;
}

Task<> UpdateCurrencyChainStep::Play(OptionalSkip, float) {
  isActive = true;
  if (gameConfig && gameConfig->GetCurrencyById(ToCurrencyStr)) co_await ShowBar();
  isActive = false;
}

Task<> FlyingElementsChainStep::Play(OptionalSkip, float) {
  if (!currencyTransactionStep) co_return;
  isActive = true;
  if (co_await ShowBar()) {
    Completion<> landed;
    currencyBar->UpdateCurrency(currencyTransactionStep, From, {this, [landed]() mutable { landed.Set(); }});
    co_await landed;
  }
  isActive = false;
}

}  // namespace lumaro
