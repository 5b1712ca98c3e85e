#include "engine/stage/StagePlayer.h"

#include "core/callbacks/Unhandled.h"
#include "engine/assets/SceneManager.h"
#include "engine/scene/Scene.h"

namespace engine {

StagePlayer::StagePlayer(const AddStage& wanted) { wanted.build(*stage); }
StagePlayer::StagePlayer(const ComponentType& unfinished) { stage->ShowUnfinished(unfinished); }

void StagePlayer::Close() {
  closed = true;
  if (stage->services->HasInitialized()) stage->services->Destroy();
  std::vector<Scene*> scenes = SceneManager::Scenes();
  for (Scene* scene : scenes) Destroy(scene);
  for (SceneObject* kept : KeptObjects()) Destroy(kept);
}

static std::string Failure(const std::string& step, const std::function<void()>& call) {
  try {
    if (call) call();
    return {};
  } catch (...) {
    return Concat("'", step, "' threw: ", MessageOf(std::current_exception()));
  }
}

Task<> StagePlayer::PressNext() {
  if (pressing || closed || next == StepCount()) co_return;
  pressing = true;
  const int index = next;
  const Stage::Press step = stage->steps[index];
  std::string failure = Failure(step.name, step.action);
  bool holds = !step.holds;
  double start = FrameClock::Current().Time(), passed = 0;
  do {
    co_await NextFrame();
    if (closed) co_return;  // the objects that the step refers to are gone
    passed = FrameClock::Current().Time() - start;
    if (step.meanwhile)
      step.meanwhile(step.seconds > 0 ? std::min(static_cast<float>(passed) / step.seconds, 1.0f) : 1);
    if (step.holds && failure.empty()) failure = Failure(step.name, [&] { holds = step.holds(); });
  } while (failure.empty() && (step.holds ? !holds && passed < step.seconds : passed < step.seconds));
  if (failure.empty() && !holds) failure = Concat("'", step.name, "' does not hold");
  if (!failure.empty()) failures.push_back(failure);
  next = index + 1;
  pressing = false;
}

Task<> StagePlayer::PressAll() {
  while (!closed && next < StepCount()) co_await PressNext();
}

}  // namespace engine
