#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Marks objects that never move.
class StaticObject final : public Component {
 public:
  static void Mark(SceneObject& object, bool isStatic) {
    auto* present = object.GetComponent<StaticObject>();
    (present ? present : object.AddComponent<StaticObject>())->value = isStatic;
  }
  static bool Is(const SceneObject& object) {
    const auto* mark = object.GetComponent<StaticObject>();
    return mark && mark->value;
  }

 private:
  bool value = true;

 public:
  using Authored = Fields<Component, &StaticObject::value>;
};

}  // namespace lumaro
