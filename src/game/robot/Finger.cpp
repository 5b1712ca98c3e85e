#include "game/robot/Finger.h"

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"

namespace lumaro {

Vec2 Finger::MiddleOf(const SceneObject& target) {
  const std::array<Vec3, 4> corners = As<RectTransform>(target.Transform())->WorldCorners();
  Vec3 middle = (corners[0] + corners[2]) * 0.5f;
  const Canvas& canvas = *CanvasOf(*target.Transform())->RootCanvas();
  if (!canvas.IsOverlay()) middle = canvas.ViewCamera()->WorldToScreenPoint(middle);
  return {middle.x, middle.y};
}

std::string Finger::WhatHinders(const SceneObject& target) {
  const std::vector<Ref<SceneObject>> touched = EventSystem::Current()->RaycastAll(MiddleOf(target));
  if (touched.empty()) return "nothing is there";
  return touched[0]->Transform()->IsBelow(*target.Transform()) ? "" : touched[0]->Name() + " lies over it";
}

void Finger::Touch(TouchPhase phase, Vec2 place, int finger) {
  TouchRecord touch{
      .x = place.x, .y = static_cast<float>(Screen::Height()) - place.y, .timestamp = TouchSource::CurrentTouchTime()};
  touch.phase = phase;
  touch.pointerId = finger;
  TouchSource::Inject(touch);
}

}  // namespace lumaro
