#pragma once
#include "core/math/Vec.h"
#include "engine/EngineClasses.h"

namespace lumaro {

// The key picture of the game, for its title and loading screens, its icon and stores. The "o" of the game's name is a
// lamp. It lights the paper around it, and a track runs from it towards the player. The letters are not in the picture.
// Lengths are units of the canvas, from the top left.
class KeyScene {
 public:
  explicit KeyScene(Vec2 size);         // for a screen, with room for the letters in front of the lamp
  static KeyScene ForIcon(float side);  // without letters
  // Returns a point of the track: from 0 at the lamp to 1 at the lower edge, and from -1 to 1 across it.
  Vec2 OnTrack(float distance, float across) const;
  // The places on the track where notes appear and disappear. The lower part of a screen is for its texts.
  float FirstNote() const { return lampRadius / (size.y - lamp.y); }
  float LastNote() const { return isIcon ? 1.1f : 0.66f; }
  Ref<RenderTexture> Draw(int width, int height) const;  // in pixels

 private:
  KeyScene(Vec2 size, Vec2 lamp, float lampRadius, bool isIcon)
      : size(size), lamp(lamp), lampRadius(lampRadius), isIcon(isIcon) {}
  float TrackWidth() const;  // at the lower edge

  Vec2 size, lamp;
  float lampRadius;
  bool isIcon;
};

}  // namespace lumaro
