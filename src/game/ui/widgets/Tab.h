#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class Face;

// A tab at the bottom of the screen. The selected tab glows. A badge shows how many things wait for the player there.
class Tab final : public Component {
 public:
  bool IsChosen() const { return chosen; }
  void SetChosen(bool chosen);
  void SetWaiting(std::string_view number);  // empty: no badge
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
