#pragma once
#include "model/config.fwd.h"

namespace lumaro {

enum class SongListItemType { UnknownItem, SongListItem, Header, DeluxeUnlockListItem, DownloadProgressListItem };

// One line of the song list: a song, or words about those below it.
struct SongListEntry {
  SongListItemType Type = SongListItemType::UnknownItem;
  config::BeatmapTemplate* Song = nullptr;
  std::string Title{}, Detail{};
  std::string ftueElementId{};  // by which a tutorial points at it
  bool operator==(const SongListEntry&) const = default;
};

}  // namespace lumaro
