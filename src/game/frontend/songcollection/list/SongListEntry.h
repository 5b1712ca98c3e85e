#pragma once
#include "logic/campaign/venues/UserStarMilestones.h"
#include "model/config/beatmaps.fwd.h"

namespace lumaro {

// Fired when the list of songs has been rebuilt.
struct SongCollectionSongListChangedSignal {
  int NumSongsOwned = 0, MaxNumSongs = 0;
};
enum class SongListItemType {
  UnknownItem,
  SongListItem,
  DisabledSongListItem,
  ComingSoonItem,
  FilterItem,
  Header,
  RecordBoxListItem,
  DeluxeNotUnlockedYet,
  DeluxeUnlockListItem,
  DownloadProgressListItem
};

// One row of the song list: a song, or a heading or message.
struct SongListEntry {
  SongListItemType Type = SongListItemType::UnknownItem;
  config::BeatmapTemplate* Song = nullptr;
  const logic::VenueUnlockInfo* VenueUnlockInfo = nullptr;  // for the heading of a venue
  std::string Title{}, Detail{};
  std::string ftueElementId{};  // tutorials use this id to point at the row
  bool operator==(const SongListEntry&) const = default;
};

}  // namespace lumaro
