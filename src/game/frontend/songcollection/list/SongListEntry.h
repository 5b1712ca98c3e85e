#pragma once
#include "game/frontend/songcollection/list/SongListItem.h"
#include "logic/milestones/UserStarMilestones.h"
#include "model/config.fwd.h"

namespace lumaro {

// The song list has been built anew.
struct SongCollectionSongListChangedSignal {
  int OwnedSongsInListCount = 0, TotalSongsInListCount = 0;
};
enum class SongListItemType {
  UnknownItem,
  SongListItem,
  Header,
  RecordBoxListItem,
  DeluxeNotUnlockedYet,
  DeluxeUnlockListItem,
  DownloadProgressListItem
};

// One line of the song list: a song, or words about those below it.
struct SongListEntry {
  SongListItemType Type = SongListItemType::UnknownItem;
  config::BeatmapTemplate* Song = nullptr;
  const logic::VenueUnlockInfo* VenueUnlockInfo = nullptr;  // of a venue's header
  std::string Title{}, Detail{};
  std::string ftueElementId{};  // by which a tutorial points at it
  bool operator==(const SongListEntry&) const = default;
};

}  // namespace lumaro
