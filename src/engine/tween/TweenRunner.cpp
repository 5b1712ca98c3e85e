#include "engine/tween/TweenRunner.h"

#include "core/callbacks/Unhandled.h"
#include "engine/Single.h"
#include "engine/app/FrameTurns.h"

namespace engine {

TweenRunner& TweenRunner::Current() { return Single<TweenRunner>(); }

TweenRunner::TweenRunner() {
  FrameTurns::At(Turn::Tweens).Add([] { Current().Step(/*late=*/false); });
  FrameTurns::At(Turn::LateTweens).Add([] { Current().Step(/*late=*/true); });
}

void TweenRunner::Add(TweenState& tween) {
  if (tween.listed) return;
  tween.listed = true;
  running.emplace_back(&tween);
}

void TweenRunner::Remember(TweenState& tween) {
  if (known.size() > 2 * knownAfterCleaning + 100) {
    std::erase_if(known, [](const Weak<TweenState>& each) { return !each || !each->IsAlive(); });
    knownAfterCleaning = known.size();
  }
  known.emplace_back(&tween);
}

void TweenRunner::Step(bool late) {
  const FrameClock& clock = FrameClock::Current();
  const float scaled = clock.DeltaTime(), unscaled = clock.UnscaledDeltaTime();
  const std::size_t count = running.size();  // tweens that are started now begin in the next frame
  for (std::size_t i = 0; i < count; ++i) {
    TweenState& tween = *running[i];
    if (!tween.IsPlaying() || tween.phase == UpdatePhase::Manual || (tween.phase == UpdatePhase::Late) != late)
      continue;
    try {
      tween.Update(tween.unscaled ? unscaled : scaled);
    } catch (...) {
      tween.Kill();  // otherwise it would fail again in every frame
      ReportUnhandled(std::current_exception(), Concat("tween '", tween.id, "'").c_str());
    }
  }
  std::erase_if(running, [](const Ref<TweenState>& each) {
    if (each->IsPlaying()) return false;
    each->listed = false;
    return true;
  });
}

std::vector<Ref<TweenState>> TweenRunner::Of(const Object* target) {
  std::vector<Ref<TweenState>> found;
  for (auto& each : known)
    if (each && each->IsAlive() && target && each->target == target) found.emplace_back(each);
  return found;
}

}  // namespace engine
