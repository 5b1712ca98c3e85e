#pragma once
#include <map>

#include "engine/ui/Graphic.h"
#include "model/config/songs.fwd.h"

namespace lumaro {

// What the player can notice at one moment: everything that is drawn, the open screens, the music, and what other apps
// were asked to show or keep, such as a web page or a copied text.
class Sight {
 public:
  Sight();
  const std::vector<std::string>& Screens() const { return screens; }

  // Whether something has changed since `before`. Pieces that change again until `later` do not count, because they
  // also change without a tap, such as a countdown.
  bool DiffersFrom(const Sight& before, const Sight& later) const;

 private:
  std::map<std::string, std::size_t> pieces;  // the path of each text, picture and surface, and a checksum of its look
  std::vector<std::string> screens;
  const config::SongTemplate* music;
  std::vector<std::string> otherApps;
};

// A checksum of the piece's place, shapes, colours and text; nullopt if a person does not see it. The place is rounded
// to whole pixels.
std::optional<std::size_t> LookOf(Graphic& graphic);

// Whether a person sees the piece: it is neither transparent nor outside the window or the frame of a list.
bool IsSeen(const Graphic& piece);

}  // namespace lumaro
