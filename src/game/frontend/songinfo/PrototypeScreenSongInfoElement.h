#pragma once
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"

namespace lumaro {

class AnimSequencer;
class SwayText;

// A song's title and artist beside a picture that the caller has loaded itself.
class PrototypeScreenSongInfoElement final : public Component {
 public:
  void Setup(const config::SongTemplate& song, const Ref<Sprite>& sprite, bool playScrollingAnim);

 private:
  Ref<SwayText> songTitleText, artistText;
  Ref<Image> songArt;
  Ref<AnimSequencer> scrollingAnim;  // may be missing

 public:
  using Self = PrototypeScreenSongInfoElement;
  using Authored = Fields<Component, &Self::songTitleText, &Self::artistText, &Self::songArt, &Self::scrollingAnim>;
};

}  // namespace lumaro
