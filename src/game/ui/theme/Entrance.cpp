#include "game/ui/theme/Entrance.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/LayoutGroup.h"
#include "game/ui/theme/Theme.h"

namespace lumaro {

namespace {
constexpr float kRise = 60, kRowDelay = 0.03f;  // units; seconds
constexpr int kRowsInTurn = 8;                  // later ones come with the last of them

const Motion& MotionOf(Entrance::Kind kind) {
  switch (kind) {
    case Entrance::Kind::Dialog: return Motion::kDialog;
    case Entrance::Kind::Toast: return Motion::kToastIn;
    case Entrance::Kind::Row: return Motion::kRowIn;
    case Entrance::Kind::Screen: break;
  }
  return Motion::kScreenIn;
}
}  // namespace

bool Entrance::IsPlacedByOthers() const {  // a list gives its rows their places itself
  auto* group = Placement()->Parent() ? Placement()->Parent()->GetComponent<LayoutGroup>() : nullptr;
  return group && group->Enabled();
}

void Entrance::OnEnabled() {
  const Motion& motion = MotionOf(kind);
  const float delay = kind == Kind::Row ? kRowDelay * static_cast<float>(std::min(Placement()->SiblingIndex(), kRowsInTurn)) : 0;
  auto* group = GetComponent<CanvasGroup>();
  if (!group) group = Owner()->AddComponent<CanvasGroup>();
  group->SetAlpha(0);
  running = {FadeTo(*group, 1, std::min(motion.seconds, 0.2f)).Delay(delay)};
  if (kind == Kind::Dialog) {
    running.push_back(ScaleTo(*Placement(), {1, 1, 1}, motion.seconds).From(Vec3(0.92f, 0.92f, 1)).Ease(motion.ease));
  } else if (kind != Kind::Row && !IsPlacedByOthers()) {
    auto& rect = *As<RectTransform>(Placement());
    place = rect.AnchoredPosition();
    moved = true;
    running.push_back(AnchoredMoveTo(rect, place, motion.seconds).From(Vec3(place + Vec2{0, kind == Kind::Toast ? 2 * kRise : -kRise})).Ease(motion.ease));
  }
  for (Tween& tween : running) tween.Phase(UpdatePhase::Normal, /*unscaled=*/true);
}

void Entrance::OnDisabled() {
  for (Tween& tween : running) tween.Kill();
  if (std::exchange(moved, false)) As<RectTransform>(Placement())->SetAnchoredPosition(place);
}

Task<> Entrance::Leave() {
  const Motion& motion = kind == Kind::Toast ? Motion::kToastOut : Motion::kScreenOut;
  if (auto* group = GetComponent<CanvasGroup>())
    co_await FadeTo(*group, 0, motion.seconds).Ease(motion.ease).Phase(UpdatePhase::Normal, /*unscaled=*/true).Wait();
}

}  // namespace lumaro
