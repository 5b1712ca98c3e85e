/*
 * Gives the list two kinds of row that share one element class. An entry with a song gets the
 * normal prefab, and one without gets the title prefab, so both kinds can stand in the same list
 * and be told apart by the entry alone.
 */
#pragma once
#include "game/frontend/songcollection/SongCollectionFilterModel.h"
#include "game/frontend/songcollection/SongListSongElement.h"
#include "game/ui/lists/SwayListFiller.h"

namespace lumaro {

class PlaySongScreenModel;

// The player's songs, then those that he can still win, each part below its title. Filters decide which are there.
class SongCollection_SongListFiller final : public SwayListFiller<SongListSongElement, SongListEntry> {
 public:
  void Populate();
  int OwnedSongsInListCount() const { return ownedSongs; }
  void OnCreated() override;

 protected:
  // A title row has no SongRow, so a song must not get titlePrefab: ShowSong would then use a row
  // that is not there.
  Ref<SongListSongElement> GetItemPrefab(int index) override { return GetConfig(index)->Song ? prefab : titlePrefab; }

 private:
  using Beatmaps = std::vector<config::BeatmapTemplate*>;
  bool IsListed(const config::BeatmapTemplate* beatmap) const;
  // It is const, so it can fill the given entries but cannot change ownedSongs.
  void AddSongs(std::vector<SongListEntry>& entries, const std::string& title, Beatmaps songs, const std::string& opensWith = {}) const;
  void AddVenues(std::vector<SongListEntry>& entries) const;

  Inject<SongCollectionFilterModel> filters;
  Inject<PlaySongScreenModel> playSongScreenModel;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Ref<SongListSongElement> titlePrefab;
  int ownedSongs = 0;

 public:
  using Authored = Fields<SwayListFiller<SongListSongElement, SongListEntry>, &SongCollection_SongListFiller::titlePrefab>;
};

}  // namespace lumaro
