#pragma once
#include "engine/scene/RectTransform.h"
#include "engine/tween/Tween.h"

namespace lumaro {

// Animates an object when it is enabled. A screen moves up and fades in, a dialog grows, and a message drops from the
// top. The rows of a list appear one after the other. What only explains a wait fades in when the wait gets long.
class Entrance final : public Component {
 public:
  enum class Kind { Screen, Dialog, Toast, Rows, Wait };  // Rows: animates the children of this object
  void OnEnabled() override;
  void OnDisabled() override;
  Task<> Leave();  // fades the object out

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
