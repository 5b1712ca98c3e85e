#include "game/ui/images/GradientBlend.h"

#include "game/config/values/Gradients.h"
#include "game/ui/shapes/GradientCore.h"

namespace lumaro {

void GradientBlend::Start(ICoroutineRunner& runner, std::vector<Ref<GradientCore>> fills, Gradient target,
                          float seconds) {
  std::erase_if(fills, [](const Ref<GradientCore>& fill) { return !fill; });
  if (!fills.empty()) runner.StartCoroutine(AnimateGradients(std::move(fills), std::move(target), seconds));
}

Task<> GradientBlend::AnimateGradients(std::vector<Ref<GradientCore>> fills, Gradient target, float seconds) {
  const int mine = ++blendsStarted;
  const Gradient from = fills[0]->CurrentGradient();
  Gradient shown;
  float elapsed = 0;
  while (mine == blendsStarted) {
    elapsed += FrameClock::Current().DeltaTime();
    const bool isOver = elapsed >= seconds;
    if (isOver) shown = target;
    else GradientExtensions::Lerp(from, target, elapsed / seconds, shown);
    for (const Ref<GradientCore>& fill : fills)
      if (fill) fill->SetGradient(shown);
    if (isOver) break;
    co_await NextFrame();
  }
}

}  // namespace lumaro
