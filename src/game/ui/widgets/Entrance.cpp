#include "game/ui/widgets/Entrance.h"

#include "core/tasks/Waiting.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/LayoutGroup.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

namespace {

constexpr float kRise = 60, kRowDelay = 0.03f, kLongWait = 0.3f;  // units; seconds
constexpr int kRowsInTurn = 8;                                    // further rows are outside the screen

const Motion& MotionOf(Entrance::Kind kind) {
  switch (kind) {
    case Entrance::Kind::Dialog: return Motion::kDialog;
    case Entrance::Kind::Toast: return Motion::kToastIn;
    case Entrance::Kind::Rows: return Motion::kRowIn;
    case Entrance::Kind::Screen:
    case Entrance::Kind::Wait: break;
  }
  return Motion::kScreenIn;
}

CanvasGroup& GroupOn(SceneObject& object) {
  auto* group = object.GetComponent<CanvasGroup>();
  return group ? *group : *object.AddComponent<CanvasGroup>();
}

}  // namespace

void Entrance::Begin(Tween tween) {
  tween.Phase(UpdatePhase::Normal, /*unscaled=*/true);
  running.push_back(tween);
}

bool Entrance::IsPlacedByOthers() const {
  auto* group = Placement()->Parent() ? Placement()->Parent()->GetComponent<LayoutGroup>() : nullptr;
  return group && group->Enabled();
}

void Entrance::OnEnabled() {
  const Motion& motion = MotionOf(kind);
  CanvasGroup& group = GroupOn(*Owner());
  group.SetAlpha(0);
  if (kind == Kind::Rows) {
    StartCoroutine(BringRows());
    return;
  }
  Begin(FadeTo(group, 1, std::min(motion.seconds, 0.2f)).Delay(kind == Kind::Wait ? kLongWait : 0));
  if (kind == Kind::Wait) return;
  if (kind == Kind::Dialog) {
    Begin(ScaleTo(*Placement(), {1, 1, 1}, motion.seconds).From(Vec3(0.92f, 0.92f, 1)).Ease(motion.ease));
  } else if (!IsPlacedByOthers()) {
    auto& rect = *As<RectTransform>(Placement());
    const Vec2 place = rect.AnchoredPosition(), from{0, kind == Kind::Toast ? 2 * kRise : -kRise};
    Begin(AnchoredMoveTo(rect, place, motion.seconds).From(Vec3(place + from)).Ease(motion.ease));
  }
}

// Waits one frame, because the code that opens a list also fills it in this frame.
Task<> Entrance::BringRows() {
  co_await NextFrame();
  GroupOn(*Owner()).SetAlpha(1);
  int turn = 0;
  for (Transform* row : std::vector(Placement()->Children())) {
    if (!row->Owner()->ActiveSelf()) continue;
    if (turn == kRowsInTurn) break;
    CanvasGroup& group = GroupOn(*row->Owner());
    group.SetAlpha(0);
    Begin(FadeTo(group, 1, Motion::kRowIn.seconds)
              .Ease(Motion::kRowIn.ease)
              .Delay(kRowDelay * static_cast<float>(turn++)));
  }
}

void Entrance::OnDisabled() {  // a pooled object can be reused at once, so this ends all animations
  for (Tween& tween : std::exchange(running, {})) tween.Complete();
  GroupOn(*Owner()).SetAlpha(1);
}

Task<> Entrance::Leave() {
  const Motion& motion = kind == Kind::Toast ? Motion::kToastOut : Motion::kScreenOut;
  co_await FadeTo(GroupOn(*Owner()), 0, motion.seconds)
      .Ease(motion.ease)
      .Phase(UpdatePhase::Normal, /*unscaled=*/true)
      .Wait();
}

}  // namespace lumaro
