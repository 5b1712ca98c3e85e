#include "game/ui/currency/FlyingCurrenciesAnimator.h"

#include "core/tasks/Waiting.h"
#include "engine/app/Random.h"
#include "game/app/GameObjectUtils.h"
#include "game/assets/templates/VantorPooling.h"
#include "game/audio/NoxAudio.h"

namespace lumaro {

float FlyingCurrenciesAnimator::RandomiseValue(float value, float maxOffset, float minVal, float maxVal) {
  value += Random::Range(-maxOffset, maxOffset);
  return value < minVal ? 2 * minVal - value : value > maxVal ? 2 * maxVal - value : value;
}

Vec3 FlyingCurrenciesAnimator::PlaceOf(const RectTransform& rect) const {
  return Placement()->InverseTransformPoint(rect.TransformPoint(rect.Rect().Center()));
}

bool FlyingCurrenciesAnimator::Setup(const FlyingCurrencies::FlyingCurrenciesSetup& wish, float speedMultiplier) {
  if (!wish.Source || !wish.Destination || !wish.FlyingCurrencyDefinition->ElementPrefab()) return false;
  setup = wish;
  started = landed = 0;
  skipMultiplier = 1;
  Placement()->SetLocalScale({1, 1, 1});
  from = PlaceOf(*wish.Source);
  to = PlaceOf(*wish.Destination);
  const int count = wish.ElementCountOverride >= 1 ? wish.ElementCountOverride : CurrencyCount;
  for (int index = 0; index < count; ++index) {
    auto* element = pool->TryGetC<FlyingCurrencyElement>(wish.FlyingCurrencyDefinition->ElementPrefab(), Placement());
    if (!element) return false;
    element->Owner()->SetActive(false);
    elements.push_back({element, PlanFlight(index, count, speedMultiplier)});
  }
  return count > 0;
}

FlyingCurrencyElement::Flight FlyingCurrenciesAnimator::PlanFlight(int index, int count, float speed) const {
  auto along = [count](float first, float last, int at) {
    return count == 1 ? first
                      : std::lerp(first, last, std::min(1.0f, static_cast<float>(at) / static_cast<float>(count - 1)));
  };
  const auto* layer = As<RectTransform>(Placement()->Parent());
  const float screenHeight = std::max(1.0f, layer ? layer->Rect().height : 0);
  const float shortest = std::lerp(MinDuration, MaxDuration, std::min(1.0f, (to - from).Length() / screenHeight));
  const float longest = shortest + DurationDiffBetweenStartAndEnd;
  const float duration = RandomiseValue(along(shortest, longest, index), 0.2f, shortest, longest);
  const float side = RandomiseValue(index % 2 == 0 ? along(0.5f, 1, index) : along(0.5f, 0, index + 1), 0.1f, 0, 1);
  return {(setup.Delay + along(StartDelay, EndDelay, index)) / speed, duration / speed, side};
}

Task<> FlyingCurrenciesAnimator::PlayCoroutine() {
  const Ptr<config::FlyingCurrencyDefinition> definition = setup.FlyingCurrencyDefinition;
  if (definition->AudioSwitch) eventBus->Fire(PostAudioSwitch{definition->AudioSwitch});
  Post(definition->FlockStartAudio());
  if (chain) chain->Play();
  float endTime = 0;
  for (const Bird& bird : elements) endTime = std::max(endTime, bird.flight.EndTime());
  for (float time = 0; landed < NumElements();) {
    co_await NextFrame();
    time += FrameClock::Current().DeltaTime() * skipMultiplier;
    if (setup.Destination) to = PlaceOf(*setup.Destination);  // the bar may still be moving
    for (Bird& bird : elements) Move(bird, time);
    Report(time < endTime ? time / endTime : 1);
  }
  Post(definition->FlockFinishAudio());
}

void FlyingCurrenciesAnimator::Move(Bird& bird, float time) {
  if (bird.landed || time < bird.flight.delay) return;
  auto tell = [this](const Callback<int, float>& listener, int count) {
    if (listener) listener(count, static_cast<float>(count) / static_cast<float>(NumElements()));
  };
  if (!std::exchange(bird.started, true)) {
    Post(setup.FlyingCurrencyDefinition->FlockSpawnAudio());
    tell(setup.OnElementFlightStarted, ++started);
  }
  bird.landed = time >= bird.flight.EndTime();
  SetActiveIfExists(bird.element, !bird.landed);
  if (bird.landed) {
    Post(setup.FlyingCurrencyDefinition->FlockBankAudio());
    tell(setup.OnElementFlightEnded, ++landed);
  } else if (bird.element) {
    bird.element->Show(from, to, bird.flight.side, (time - bird.flight.delay) / bird.flight.duration);
  }
}

void FlyingCurrenciesAnimator::Report(float progress) {
  if (setup.ProgressCallback) setup.ProgressCallback(progress);
  if (const auto& parameter = setup.FlyingCurrencyDefinition->FlockSeqPercentAudioRTPC)
    eventBus->Fire(PostAudioRTPC{parameter, progress, nullptr});
}

void FlyingCurrenciesAnimator::Post(noxaudio::AudioEvent* sound) {
  if (sound) eventBus->Fire(PostAudioEvent{sound});
}

void FlyingCurrenciesAnimator::Skip(BaseChainStep::OptionalSkip settings) {
  if (!settings || !settings->IsFastForward() || settings->SkipSpeed <= 0) return;
  skipMultiplier = settings->SkipSpeed;
  if (chain && chain->IsPlaying()) chain->ForceSkipFastForward(skipMultiplier);
}

void FlyingCurrenciesAnimator::Cleanup() {
  if (chain) chain->Reset();
  for (const Bird& bird : std::exchange(elements, {}))
    if (bird.element) GameObjectPool::Release(bird.element->Owner().get());
  setup = {};
}

}  // namespace lumaro
