#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Marks the place of a song's cover on the track. The template contains its picture. The track skin decides whether it
// exists.
class TrackAlbumArt final : public Component {
 public:
  void Initialise() {}
  using Authored = Fields<Component>;
};

}  // namespace lumaro
