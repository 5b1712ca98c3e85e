#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class Face;

// A badge on the corner of a widget. It marks something new or something that waits for the player. It shows the count
// from SetCount; without a count it shows "New", or "!" for an alert. It is hidden at first.
class Rooster final : public Component {
 public:
  void SetNewRooster(bool enabled, int count = -1);
  void SetAlertRooster(bool enabled, int count = -1);
  void SetCount(int count);  // below 1: no count
  void DisableAll();
  bool RoosteringNew() const { return roosteringNew; }
  bool RoosteringAlert() const { return roosteringAlert; }
  bool Roostering() const { return roosteringNew || roosteringAlert; }

 private:
  Ref<Face> badge;
  bool roosteringNew = false, roosteringAlert = false;

 public:
  using Authored = Fields<Component, &Rooster::badge>;
};

}  // namespace lumaro
