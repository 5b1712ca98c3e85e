#pragma once

namespace lumaro {

// What a start for beatmap authors adds to the way from the menus into a song. Other starts bind neither of these.

// The authors' list of songs, which is shown in place of the main menu.
class IBeatmapSongList {
 public:
  virtual ~IBeatmapSongList() = default;
  virtual Task<> Show() = 0;
};

// Which part of the window the song's cameras fill.
class IBeatmappingAspectRatio {
 public:
  virtual ~IBeatmappingAspectRatio() = default;
  virtual void Init() = 0;  // before the song begins
};

}  // namespace lumaro
