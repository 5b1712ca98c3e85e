#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// A place at the bottom of the screen. The one where the player is has a burning lamp.
class Tab final : public Component {
 public:
  void SetChosen(bool chosen);
  void OnAuthored() override { Apply(); }
  void OnCreated() override { Apply(); }

 private:
  void Apply();
  bool chosen = false;

 public:
  using Authored = Fields<Component, &Tab::chosen>;
};

}  // namespace lumaro
