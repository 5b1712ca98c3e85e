#pragma once
#include "engine/scene/SceneObject.h"
#include "model/songconfig.h"

namespace lumaro {

class GradientCore;
class SongInfoElement;

// Shows a song as it looks on the song screen: names, cover and colours. Template: devtools/SongScreenTest.
class PlaySongScreenTesting final : public Component {
 public:
  std::uint32_t SongTemplateId() const { return songTemplateId; }
  const std::vector<Ref<SongInfoElement>>& SongInfoElements() const { return songInfoElements; }
  void SetSong(std::uint32_t id);  // an unknown id changes nothing
  void SetSong(config::SongTemplate& song);
  void RefreshCurrentSong() { SetSong(songTemplateId); }

 private:
  Inject<songconfig::SongConfig> songConfig;
  Ref<GradientCore> background;
  std::vector<Ref<SongInfoElement>> songInfoElements;
  std::uint32_t songTemplateId = 0;

 public:
  using Self = PlaySongScreenTesting;
  using Authored = Fields<Component, &Self::background, &Self::songInfoElements, &Self::songTemplateId>;
};

}  // namespace lumaro
