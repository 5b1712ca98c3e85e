#pragma once
#include "engine/scene/RectTransform.h"
#include "engine/tween/Tween.h"

namespace lumaro {

// How something comes into view whenever it is switched on: a screen rises and fades in, a dialog springs up, a message
// drops from above, and the rows of a list follow each other.
class Entrance final : public Component {
 public:
  enum class Kind { Screen, Dialog, Toast, Row };
  void OnEnabled() override;
  void OnDisabled() override;
  Task<> Leave();  // then it can be switched off

 private:
  bool IsPlacedByOthers() const;
  Kind kind = Kind::Screen;
  Vec2 place;
  bool moved = false;
  std::vector<Tween> running;

 public:
  using Authored = Fields<Component, &Entrance::kind>;
};

}  // namespace lumaro
