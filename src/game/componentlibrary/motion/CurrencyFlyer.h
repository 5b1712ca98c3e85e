#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Moves its object from one point to another and then destroys it.
class CurrencyFlyer final : public Component {
 public:
  void Fly(Vec2 start, Vec2 end);
  using Authored = Fields<Component>;
};

}  // namespace lumaro
