#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Marks where a song's cover lies on the track. Its picture is authored; the track's skin says whether there is one.
class TrackAlbumArt final : public Component {
 public:
  void Initialise() {}
  using Authored = Fields<Component>;
};

}  // namespace lumaro
