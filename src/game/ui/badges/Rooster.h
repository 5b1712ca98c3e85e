#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class Face;

// The badge on a corner that crows about something new, or something that waits for the player. It shows the count that
// it was last given; without one "New", or "!" for an alert. It begins hidden.
class Rooster final : public Component {
 public:
  void SetNewRooster(bool enabled, int count = -1);
  void SetAlertRooster(bool enabled, int count = -1);
  void SetCount(int count);  // below 1: none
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
