#pragma once
#include "engine/scene/RectTransform.h"
#include "engine/tween/Tween.h"

namespace lumaro {

// How something comes into view whenever it is switched on: a screen rises and fades in, a dialog springs up, a message
// drops from above, and the rows of a list follow each other.
class Entrance final : public Component {
 public:
  enum class Kind { Screen, Dialog, Toast, Rows };  // Rows: of this object, its children
  void OnEnabled() override;
  void OnDisabled() override;
  Task<> Leave();  // then it can be switched off

 private:
  void Begin(Tween tween);
  bool IsPlacedByOthers() const;
  Task<> BringRows();
  Kind kind = Kind::Screen;
  std::vector<Tween> running;

 public:
  using Authored = Fields<Component, &Entrance::kind>;
};

}  // namespace lumaro
