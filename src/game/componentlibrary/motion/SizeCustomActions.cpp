#include "game/componentlibrary/motion/SizeCustomActions.h"

#include "engine/app/Random.h"

namespace lumaro {

void ResizeRectCustomAction::Setup(const Ref<RectTransform>& start, const Ref<RectTransform>& end,
                                   const Ref<RectTransform>& resized) {
  from = start->SizeDelta();
  to = end->SizeDelta();
  target = resized;
}

void ResizeRectCustomAction::Setup(Vec2 start, Vec2 end) {
  from = start;
  to = end;
}

Vec2 ResizeRectCustomAction::Resolve(Vec2 authored, const Ref<RectTransform>& example) const {
  if (example) return example->SizeDelta();
  const Vec2 here = target ? target->SizeDelta() : Vec2();
  return {authored.x == -1 ? here.x : authored.x, authored.y == -1 ? here.y : authored.y};
}

void ResizeRectCustomAction::CacheValues() {
  sizeFrom = Resolve(from, fromRectTransform);
  sizeTo = Resolve(to, toRectTransform);
  randomLerpValue = Random::Value();
}

void ResizeRectCustomAction::PerformAction(float easedValue) {
  Vec2 size = Along(sizeFrom, sizeTo, std::clamp(easedValue, 0.0f, 1.0f));
  if (scaleWithCurve) {
    const float first = curve.Evaluate(easedValue);
    size = size *
           (randomBetween ? Along(first, curve2.Evaluate(easedValue), std::clamp(randomLerpValue, 0.0f, 1.0f)) : first);
  }
  SetTransform(size);
}

void ResizeLayoutElementCustomAction::CacheValues() {
  if (!target) return;
  const Rect rect = useRectSize ? As<RectTransform>(target->Placement())->Rect() : Rect();
  startWidth = useRectSize ? rect.width : widthFrom == -1 ? target->preferredWidth : widthFrom;
  startHeight = useRectSize ? rect.height : heightFrom == -1 ? target->preferredHeight : heightFrom;
}

void ResizeLayoutElementCustomAction::PerformAction(float easedValue) {
  if (!target) return;
  const float share = std::clamp(easedValue, 0.0f, 1.0f);
  SetValues(Along(startWidth, widthTo >= 0 ? widthTo : target->preferredWidth, share),
            Along(startHeight, heightTo >= 0 ? heightTo : target->preferredHeight, share));
}

void ResizeLayoutElementCustomAction::SetValues(float width, float height) {
  if (!target) return;
  target->preferredWidth = width;
  target->preferredHeight = height;
}

}  // namespace lumaro
