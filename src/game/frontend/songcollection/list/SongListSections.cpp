#include "game/frontend/songcollection/list/SongListSections.h"

#include "game/frontend/home/deluxe/DeluxeBeatmapsClient.h"
#include "game/frontend/songcollection/filters/SongCollectionFilterModel.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/venues/UserStarMilestones.h"

namespace lumaro {

using config::BeatmapTemplate;
using config::BeatmapVariantType;

static constexpr int kSongsThatTutorialsKnow = 3;

static SongListEntry Header(std::string title, std::string detail = {}) {
  return {.Type = SongListItemType::Header, .Title = std::move(title), .Detail = std::move(detail)};
}

std::vector<SongListEntry> SongListSections::Build(const FoundBeatmaps& searchVariants) {
  found = searchVariants;
  std::vector<Section> sections{Owned(), InBoxes(), Disabled()};
  AddVenues(sections);
  AddFutureDeluxe(sections);
  int total = 0;
  for (const Section& section : sections) total += static_cast<int>(section.songs.size());
  const int owned = static_cast<int>(sections[0].songs.size());
  sections[0].header.Detail =
      SwayLang::GetTranslator("song-collection-total-out-of").Bind("total", owned).Bind("max", total).ToString();
  sections.push_back(ComingSoon());
  songListChanged->Dispatch({owned, total});

  std::vector<SongListEntry> entries;
  if (total == 0) entries.push_back(WhyNothingIsListed());
  int songs = 0;
  for (const Section& section : sections) {
    if (!section.songs.empty()) entries.push_back(section.header);
    for (BeatmapTemplate* song : section.songs) {
      entries.push_back({.Type = section.songType, .Song = song});
      if (++songs <= std::min(total, kSongsThatTutorialsKnow))
        entries.back().ftueElementId = Concat("songCollection-song", songs);
    }
  }
  return entries;
}

bool SongListSections::MatchesActiveFilters(const BeatmapTemplate* beatmap) const {
  return filters->IsVariantTypeFilterActive(logic::GetBeatmapType(beatmap)) &&
         filters->DoesBeatmapMatchActiveFilters(beatmap, !campaignSongs->IsUserPlayable(beatmap));
}

bool SongListSections::IsListed(const BeatmapTemplate* beatmap) const {
  return MatchesActiveFilters(beatmap) && (!found || found->contains(beatmap));
}

SongListSections::Beatmaps SongListSections::Sorted(Beatmaps songs) const {
  filters->Sort(songs);
  return songs;
}

SongListSections::Section SongListSections::Owned() const {
  Beatmaps songs;
  for (const auto& song : userBeatmaps->Songs())
    if (IsListed(song.template_()) && !logic::IsTutorial(song.template_())) songs.push_back(song.template_());
  const std::string title =
      filters->IsFilterActive(config::SongCollectionFilterType::AllSongs)
          ? Lang::Tran("songs-yours")
          : SwayLang::GetTranslator("songs-yours-in-filter").Bind("filter", filters->NameOfActiveFilters()).ToString();
  return {Header(title), Sorted(songs)};
}

SongListSections::Section SongListSections::InBoxes() const {
  Beatmaps songs;
  for (BeatmapTemplate* song : campaignSongs->GetUnownedBeatmapsInUserRank())
    if (IsListed(song)) songs.push_back(song);
  for (BeatmapTemplate* song : deluxeBeatmaps->UnlockableDeluxeBeatmaps())
    if (IsListed(song) && !userBeatmaps->IsOwned(song)) songs.push_back(song);
  return {Header(Lang::Tran("songs-in-boxes")), Sorted(songs)};
}

// The search finds only playable songs. So only the filters are checked here.
SongListSections::Section SongListSections::Disabled() const {
  Beatmaps songs;
  for (const auto& song : userBeatmaps->DisabledSongs())
    if (MatchesActiveFilters(song.template_())) songs.push_back(song.template_());
  return {Header(Lang::Tran("songs-disabled")), Sorted(songs), SongListItemType::DisabledSongListItem};
}

SongListSections::Section SongListSections::ComingSoon() const {
  Beatmaps songs;
  for (BeatmapTemplate* song : campaignSongs->AllUserPlayableBeatmaps().Beatmaps())
    if (logic::IsComingSoon(song) && IsListed(song) && !userBeatmaps->IsOwned(song)) songs.push_back(song);
  return {Header(Lang::Tran("songs-coming-soon")), Sorted(songs), SongListItemType::ComingSoonItem};
}

void SongListSections::AddVenues(std::vector<Section>& sections) const {
  OrderedMap<const logic::VenueUnlockInfo*, Beatmaps> venues;
  const Beatmaps& campaign = campaignSongs->AllBeatmapsInUserCampaign();
  for (int i = campaignSongs->NumCampaignSongsInUserRank(); i < std::ssize(campaign); ++i) {
    const logic::VenueUnlockInfo* venue = campaignSongs->FindUnlockInfoForCampaignBeatmapAtIndex(i);
    if (venue && !userBeatmaps->IsOwned(campaign[i]) && IsListed(campaign[i])) venues[venue].push_back(campaign[i]);
  }
  for (const auto& [venue, songs] : venues) {
    const SongListEntry header{
        .Type = SongListItemType::RecordBoxListItem,
        .VenueUnlockInfo = venue,
        .Title = Lang::Tran(venue->Venue->nameLoc())};
    sections.push_back({header, Sorted(songs)});
  }
}

void SongListSections::AddFutureDeluxe(std::vector<Section>& sections) const {
  Section earnable{{.Type = SongListItemType::DeluxeUnlockListItem, .Title = deluxeTexts->GetUnlockText().ToString()}};
  Section standardNeeded{Header(Lang::Tran("songs-deluxe-needs-standard"))};
  Beatmaps future = deluxeBeatmaps->DeluxeBeatmapsUnlockableInFuture();
  std::erase_if(future, [this](const BeatmapTemplate* song) { return !IsListed(song); });
  filters->SortByTitle(future);
  for (BeatmapTemplate* song : future) {
    const BeatmapTemplate* standard = deluxeBeatmaps->GetCampaignVersion(song);
    if (userBeatmaps->IsOwned(standard)) earnable.songs.push_back(song);
    else if (logic::IsInCampaign(standard)) standardNeeded.songs.push_back(song);
  }
  sections.insert(sections.end(), {earnable, standardNeeded});
}

SongListEntry SongListSections::WhyNothingIsListed() const {
  if (filters->IsVariantTypeFilterActive(BeatmapVariantType::Promode) && !deluxeBeatmaps->IsDeluxeFeatureUnlocked())
    return {.Type = SongListItemType::DeluxeNotUnlockedYet};
  const auto& active = filters->ActiveFilters();
  if (active.size() != 1 || active[0]->Type == config::SongCollectionFilterType::AllSongs)
    return Header(Lang::Tran("songs-none"));
  return Header(SwayLang::GetTranslator("songs-none-in-filter")
                    .Bind("filter", SongCollectionFilterModel::NameOf(*active[0]))
                    .ToString());
}

}  // namespace lumaro
