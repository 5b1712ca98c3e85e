#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class Face;

// A place at the bottom of the screen. The one where the player is has a burning lamp; a badge tells that something
// waits.
class Tab final : public Component {
 public:
  void SetChosen(bool chosen);
  void SetWaiting(std::string_view number);  // empty: nothing
  void OnAuthored() override { Apply(); }
  void OnCreated() override { Apply(); }

 private:
  void Apply();
  bool chosen = false;
  std::string waiting;
  Ref<Face> badge;

 public:
  using Authored = Fields<Component, &Tab::chosen, &Tab::waiting, &Tab::badge>;
};

}  // namespace lumaro
