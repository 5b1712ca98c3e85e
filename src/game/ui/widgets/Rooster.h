#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class Surface;
class SwayText;

// A badge on the corner of a widget. "New" or a number alone marks something new, and "!" something that waits for the
// player, also with a number. It is hidden at first.
class Rooster final : public Component {
 public:
  void SetNewRooster(bool enabled, int count = -1);
  void SetAlertRooster(bool enabled, int count = -1);
  void SetCount(int count);  // of both; below 1: no count
  void DisableAll();
  bool RoosteringNew() const { return roosteringNew; }
  bool RoosteringAlert() const { return roosteringAlert; }
  bool Roostering() const { return roosteringNew || roosteringAlert; }
  void OnAuthored() override { DisableAll(); }

 private:
  Ref<Surface> badge;               // the paper behind the marks
  Ref<SceneObject> newBg, alertBg;  // the marks "New" and "!"
  Ref<SwayText> countText;
  bool roosteringNew = false, roosteringAlert = false;

 public:
  using Authored = Fields<Component, &Rooster::badge, &Rooster::newBg, &Rooster::alertBg, &Rooster::countText>;
};

}  // namespace lumaro
