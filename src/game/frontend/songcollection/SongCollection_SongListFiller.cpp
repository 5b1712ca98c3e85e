/*
 * Builds the rows of the song list from the player's songs, the campaign and the deluxe charts.
 * Populate sorts the songs into groups, AddSongs turns each group into a title and its entries,
 * and AddVenues does the same for each venue still ahead. All groups pass the same filter in
 * IsListed, and the finished entries go to Setup in one call.
 */
#include "game/frontend/songcollection/SongCollection_SongListFiller.h"

#include "game/frontend/playsong/PlaySongScreenModel.h"
#include "game/text/SwayLang.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/CampaignSongsSystem.h"
#include "logic/campaign/DeluxeBeatmaps.h"
#include "logic/milestones/UserStarMilestones.h"
#include "logic/profile/UserBeatmaps.h"
#include "model/config/campaign.h"
#include "model/config/gameplay.h"

namespace lumaro {

void SongCollection_SongListFiller::OnCreated() {
  SwayListFiller::OnCreated();
  // The title object serves as a pattern for rows and must not be seen itself. A list may also
  // have none.
  if (titlePrefab) titlePrefab->Owner()->SetActive(false);
}

// Both tests must pass: the active filters, which are also told whether the player cannot play the
// song, and the chart type.
bool SongCollection_SongListFiller::IsListed(const config::BeatmapTemplate* beatmap) const {
  return filters->DoesBeatmapMatchActiveFilters(beatmap, !campaignSongs->IsUserPlayable(beatmap)) &&
         filters->IsVariantTypeFilterActive(logic::GetBeatmapType(beatmap));
}

// Takes the songs by value, so sorting does not disturb the caller's list. An empty group adds
// nothing, not even its title.
void SongCollection_SongListFiller::AddSongs(std::vector<SongListEntry>& entries, const std::string& title, Beatmaps songs, const std::string& opensWith) const {
  if (songs.empty()) return;
  SortStable(songs, [this](const auto* a, const auto* b) { return filters->Compare(*a, *b); });
  if (!title.empty()) entries.push_back({.Title = title});
  for (config::BeatmapTemplate* song : songs) {
    const auto* owned = userBeatmaps->GetOwnedBeatmap(song);
    // A song without a grade gets rank 0, whether it is owned or not; the separate owned flag
    // tells the two apart.
    const config::Grade* grade = owned ? owned->HighestGrade() : nullptr;
    entries.push_back({song, opensWith, grade ? grade->rank : 0, owned != nullptr, playSongScreenModel->CurrentBeatmapTemplate() == song});
  }
}

void SongCollection_SongListFiller::Populate() {
  std::vector<SongListEntry> entries;
  Beatmaps owned, winnable, disabled, comingSoon;
  for (const auto& song : userBeatmaps->Songs())
    if (IsListed(song.template_()) && !logic::IsTutorial(song.template_())) owned.push_back(song.template_());
  for (config::BeatmapTemplate* song : campaignSongs->AllUserPlayableBeatmaps().Beatmaps()) {
    // Owned songs are left out here because the loop above has already collected them.
    if (!IsListed(song) || userBeatmaps->IsOwned(song)) continue;
    // Availability is tested first, so an available song counts as winnable even if it is also
    // marked as coming soon.
    if (campaignSongs->IsSongAvailableInUserRank(song)) winnable.push_back(song);
    else if (logic::IsComingSoon(song)) comingSoon.push_back(song);
  }
  for (config::BeatmapTemplate* song : deluxeBeatmaps->UnlockableDeluxeBeatmaps())
    if (IsListed(song) && !userBeatmaps->IsOwned(song)) winnable.push_back(song);
  // A disabled song can lack its template, so this is checked before the filter looks at it.
  for (const auto& song : userBeatmaps->DisabledSongs())
    if (song.template_() && IsListed(song.template_())) disabled.push_back(song.template_());

  // Counts only owned songs that pass the filters and are not tutorials, so it changes with the
  // filters.
  ownedSongs = static_cast<int>(owned.size());
  // The empty title makes AddSongs leave out the heading row for this group.
  AddSongs(entries, "", owned);
  AddSongs(entries, Lang::Tran("songs-in-boxes"), winnable, Lang::Tran("song-in-box"));
  AddSongs(entries, Lang::Tran("songs-disabled"), disabled);
  AddVenues(entries);
  AddSongs(entries, Lang::Tran("songs-coming-soon"), comingSoon, Lang::Tran("song-coming-soon"));
  // With no match at all, a single row with only a title tells the player so.
  if (entries.empty()) entries.push_back({.Title = Lang::Tran("songs-none")});
  Setup(std::move(entries));
}

// The songs of venues that the player has not reached, venue by venue.
void SongCollection_SongListFiller::AddVenues(std::vector<SongListEntry>& entries) const {
  const Beatmaps& campaign = campaignSongs->AllBeatmapsInUserCampaign();
  const logic::VenueUnlockInfo* venue = nullptr;
  Beatmaps songs;
  // Ends the current venue's section. The exchange empties the collection for the next venue. At
  // the first song no venue is open yet, so nothing is added.
  auto close = [&] {
    if (!venue) return;
    const std::string stars = std::to_string(venue->StarsRequired);
    AddSongs(entries, SwayLang::GetTranslator("songs-of-venue").Bind("venue", venue->Venue->nameLoc()).Bind("stars", stars).ToString(), std::exchange(songs, {}), stars + " ★");
  };
  // Starts after the songs of the player's rank. With 6 of 10 songs in rank, it visits indices 6
  // to 9. The lookup below needs this campaign index, so skipped songs must still be counted.
  for (int i = campaignSongs->NumCampaignSongsInUserRank(); i < static_cast<int>(campaign.size()); ++i) {
    if (!IsListed(campaign[i]) || userBeatmaps->IsOwned(campaign[i])) continue;
    const logic::VenueUnlockInfo* opens = campaignSongs->FindUnlockInfoForCampaignBeatmapAtIndex(i);
    // A section ends when the venue changes, which relies on the songs of a venue following each
    // other. For venues A, A, B the third song closes A with two songs.
    if (opens != venue) close();
    venue = opens;
    songs.push_back(campaign[i]);
  }
  // No later song follows to close the last venue, so it is done here.
  close();
}

}  // namespace lumaro
