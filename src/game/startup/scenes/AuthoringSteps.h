#pragma once

namespace lumaro {

// Interfaces of the tools for authors of beatmaps. They are null unless the game was started for authors.

// Shows the authors' song list in place of the main menu.
class IBeatmapSongList {
 public:
  virtual ~IBeatmapSongList() = default;
  virtual Task<> Show() = 0;
};

// Selects the part of the window in which the song is drawn.
class IBeatmappingAspectRatio {
 public:
  virtual ~IBeatmappingAspectRatio() = default;
  virtual void Init() = 0;  // called before the song begins
};

}  // namespace lumaro
