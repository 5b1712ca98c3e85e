#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// The base class for objects that a skin puts beside the track: an equaliser or flames.
class TrackSideAccessory : public Component {
 public:
  virtual void Initialise() = 0;  // called once before the first song
  using Authored = Fields<Component>;
};

}  // namespace lumaro
