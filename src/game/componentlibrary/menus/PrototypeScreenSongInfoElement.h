#pragma once
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"

namespace lumaro {

class AnimSequencer;
class SwayText;

// Shows a song's title and artist, next to a picture that the caller has loaded.
class PrototypeScreenSongInfoElement final : public Component {
 public:
  void Setup(const config::SongTemplate& song, const Ref<Sprite>& sprite, bool playScrollingAnim);

 private:
  Ref<SwayText> songTitleText, artistText;
  Ref<Image> songArt;
  Ref<AnimSequencer> scrollingAnim;  // can be null

 public:
  using Self = PrototypeScreenSongInfoElement;
  using Authored = Fields<Component, &Self::songTitleText, &Self::artistText, &Self::songArt, &Self::scrollingAnim>;
};

}  // namespace lumaro
