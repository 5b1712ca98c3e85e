#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// What a skin has beside the track: an equaliser, or flames.
class TrackSideAccessory : public Component {
 public:
  virtual void Initialise() = 0;  // once, before the first song
  using Authored = Fields<Component>;
};

}  // namespace lumaro
