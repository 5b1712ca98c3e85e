/*
 * Decides which beatmaps the song collection lists and in which order, and changes those choices.
 * The controller writes to the model first and fires signals afterwards, so listeners can read the
 * new state from the model. ToggleFilter falls back on the default filter of the settings whenever
 * no other is left, and a change of filters also ends the search. Sorting gathers one key for each
 * beatmap before it compares them. The analytics listen to the same signal as the filter button.
 */
#include "game/frontend/songcollection/filters/SongCollectionFilterModel.h"

#include "core/text/CharUtils.h"
#include "game/text/SwayLang.h"
#include "game/ui/screens/UIScreen.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/profile/UserRoosters.h"
#include "logic/requirements/Requirements.h"
#include "model/config/game.h"

namespace lumaro {

using FilterType = config::SongCollectionFilterType;

bool SongCollectionFilterModel::IsFilterActive(const Filter& filter) const {
  // Compares ids, while RemoveFilter compares addresses. Pass the filter objects of the config,
  // not copies, so that both find the same one.
  return std::ranges::any_of(activeFilters, [&](const Filter* active) { return active->id == filter.id; });
}

bool SongCollectionFilterModel::IsFilterActive(FilterType type) const {
  return std::ranges::any_of(activeFilters, [type](const Filter* active) { return active->Type == type; });
}

void SongCollectionFilterModel::RemoveFilter(const Filter& filter) {
  // Removes one entry at most. ToggleFilter relies on this when the default filter is in the list
  // twice for a moment.
  auto found = std::ranges::find(activeFilters, &filter);
  if (found != activeFilters.end()) activeFilters.erase(found);
}

std::string SongCollectionFilterModel::NameOf(const Filter& filter) {
  const config::SongGenreTemplate* genre = logic::GetGenreTemplate(filter.songTag());
  // A filter with a genre takes the name of that genre, and the others use their own.
  return Lang::Tran(genre ? genre->displayStringLoc() : filter.NameLoc());
}

std::string SongCollectionFilterModel::NameOfActiveFilters() const {
  if (activeFilters.size() == 1) return NameOf(*activeFilters[0]);
  return SwayLang::GetTranslator("filter-several").Bind("num", static_cast<int>(activeFilters.size())).ToString();
}

bool SongCollectionFilterModel::FilterRequirementsPass(const Filter& filter) const {
  return requirements->IsRequirementsMet(filter.ShowRequirements.get());
}

// ---- Filters

bool SongCollectionFilterModel::HasADifficultyOf(const config::BeatmapTemplate& beatmap) const {
  // Called only while a difficulty filter is active, because it returns false when none is. The
  // test for null keeps a beatmap without a difficulty from matching a filter that has none
  // either.
  return std::ranges::any_of(activeFilters, [difficulty = logic::GetDifficulty(&beatmap)](const Filter* active) {
    return difficulty && active->songDifficulty() == difficulty;
  });
}

bool SongCollectionFilterModel::HasAGenreOf(const config::BeatmapTemplate& beatmap) const {
  const auto asksForGenre = [](const Filter* active) { return active->songTag() != nullptr; };
  // Without a genre filter each song passes. This goes by the tag and not by the filter's Type, so
  // the caller need not check first.
  if (std::ranges::none_of(activeFilters, asksForGenre)) return true;
  const auto genres = beatmap.Song()->GenreTags();
  return std::ranges::any_of(activeFilters, [&](const Filter* active) {
    return active->songTag() && std::ranges::count(genres, active->songTag());
  });
}

bool SongCollectionFilterModel::DoesBeatmapMatchActiveFilters(
    const config::BeatmapTemplate* beatmap, bool isDisabledSong) const {
  if (!beatmap || !beatmap->Song()) return false;
  // Disabled songs and the filter for them must go together. If only one of the two is there, the
  // answer is false. If both are, it is true at once, and the other active filters have no say.
  if (isDisabledSong || IsFilterActive(FilterType::DisabledSongs))
    return isDisabledSong && IsFilterActive(FilterType::DisabledSongs);
  if (IsFilterActive(FilterType::LikedSongs) && !likedBeatmaps->IsLikedBeatmap(beatmap)) return false;
  if (IsFilterActive(FilterType::UnownedSongs) && userBeatmaps->IsOwned(beatmap)) return false;
  if (IsFilterActive(FilterType::SongDifficulty) && !HasADifficultyOf(*beatmap)) return false;
  if (!HasAGenreOf(*beatmap)) return false;
  if (IsFilterActive(FilterType::DeluxeSongs) && logic::GetBeatmapType(beatmap) != config::BeatmapVariantType::Promode)
    return false;
  if (IsFilterActive(FilterType::SongsWithDeluxeBeatmapsNotUnlockedYet)) {
    // Only an owned song can pass, and only if it has a deluxe version that is still among those
    // to be unlocked.
    config::BeatmapTemplate* deluxe =
        userBeatmaps->IsOwned(beatmap) ? deluxeBeatmaps->GetDeluxeVersion(beatmap) : nullptr;
    if (!deluxe || !std::ranges::count(deluxeBeatmaps->DeluxeBeatmapsUnlockableInFuture(), deluxe)) return false;
  }
  return !IsFilterActive(FilterType::EventSong_Totaliser) || liveOpsEvents->FindEventAutoAssociatedToBeatmap(beatmap);
}

// ---- Sorting

struct SongCollectionFilterModel::Owned {
  // The id of the beatmap's template. Sort orders the list by it for the binary search, which is
  // why the place is kept separately.
  std::uint32_t id = 0;
  const vantor::model::BeatmapTO* song = nullptr;  // null: the player does not own it
  int place = 0;                                   // the position among the player's songs, the oldest first
};

// What Compare needs to know about one beatmap. It is looked up once here and not again in each
// comparison.
struct SongCollectionFilterModel::SortKey {
  config::BeatmapTemplate* beatmap;
  Owned owned;
  bool isNew;
  // Points into namesOfSongs. Entries of an unordered_map stay where they are when it grows, so
  // the pointer holds while later keys are made.
  const Names* names;
};

const SongCollectionFilterModel::Names& SongCollectionFilterModel::NamesOf(const config::SongTemplate& song) const {
  // try_emplace adds empty names only if the song has none yet, so the translation and the folding
  // happen once for each song.
  const auto [names, isFirst] = namesOfSongs.try_emplace(song.id);
  if (isFirst) names->second = {FoldCase(Lang::Tran(song.SongTitleLoc())), FoldCase(Lang::Tran(song.SongArtistLoc()))};
  return names->second;
}

void SongCollectionFilterModel::Sort(std::vector<config::BeatmapTemplate*>& beatmaps) const {
  if (beatmaps.size() < 2) return;

  std::vector<Owned> owned;
  owned.reserve(userBeatmaps->Songs().size());
  // The size before the insertion is the place: the first song gets 0, the second 1.
  for (const auto& song : userBeatmaps->Songs())
    owned.push_back({song.template_id, &song, static_cast<int>(owned.size())});
  std::ranges::sort(owned, {}, &Owned::id);

  std::unordered_set<std::string> newSongs;
  // Collects the queries of all badges in one search, so that each beatmap below needs just a
  // lookup in the set.
  for (const logic::RoosterQuery& badge : userRoosters->Search(userBeatmaps->GetRoosterQueryForAllSongs()))
    newSongs.insert(badge.Query);

  std::vector<SortKey> keys;
  keys.reserve(beatmaps.size());
  for (config::BeatmapTemplate* beatmap : beatmaps) {
    // Finds the first id that is not lower, which may belong to another song. With owned ids 3 and
    // 8, a search for 5 stops at 8, so the next line must compare the ids too.
    const auto found = std::ranges::lower_bound(owned, beatmap->id, {}, &Owned::id);
    const bool isOwned = found != owned.end() && found->id == beatmap->id;
    // With no new songs at all, the test for empty saves making a query for each beatmap.
    const bool isNew = !newSongs.empty() && newSongs.contains(userBeatmaps->GetRoosterQueryFor(*beatmap).Query);
    keys.push_back({beatmap, isOwned ? *found : Owned{}, isNew, &NamesOf(*beatmap->Song())});
  }
  SortStable(keys, [this](const SortKey& a, const SortKey& b) { return Compare(a, b); });
  // Writes the sorted beatmaps back over the caller's list. There is one key for each beatmap, so
  // the size fits.
  std::ranges::transform(keys, beatmaps.begin(), &SortKey::beatmap);
}

// Always from A to Z. It ignores ActiveSort and SortCriteria.
void SongCollectionFilterModel::SortByTitle(std::vector<config::BeatmapTemplate*>& beatmaps) const {
  SortStable(beatmaps, [this](const config::BeatmapTemplate* a, const config::BeatmapTemplate* b) {
    return NamesOf(*a->Song()).title <=> NamesOf(*b->Song()).title;
  });
}

// Swaps the two sides for a descending sort. With scores of 90 for first and 70 for second, a is
// then 70 and b is 90, so the result is "less" and the 90 comes first.
std::strong_ordering SongCollectionFilterModel::Compare(const SortKey& first, const SortKey& second) const {
  const bool ascending = ActiveSort == SortType::ScoreAscending;
  const SortKey& a = ascending ? first : second;
  const SortKey& b = ascending ? second : first;
  const auto score = [](const SortKey& key) {
    // An owned song without a highest score counts as 0.
    return key.owned.song->HighestScore ? key.owned.song->HighestScore->normalizedScore : 0;
  };
  const bool bothOwned = a.owned.song && b.owned.song;
  std::strong_ordering order = std::strong_ordering::equal;
  switch (SortCriteria) {
    case SongSelectionSortCriteria::Score:
      if (!bothOwned) return a.names->title <=> b.names->title;
      order = std::strong_order(score(a), score(b));
      break;
    case SongSelectionSortCriteria::MostPlayed:
      if (!bothOwned) return a.names->title <=> b.names->title;
      order = a.owned.song->PlayedCount <=> b.owned.song->PlayedCount;
      break;
    // Names return at once, so being new does not move a song forward in these two orders.
    case SongSelectionSortCriteria::Alpha: return a.names->title <=> b.names->title;
    case SongSelectionSortCriteria::AlphaArtist: return a.names->artist <=> b.names->artist;
    case SongSelectionSortCriteria::DateUnlocked:
      if (bothOwned) return a.owned.place <=> b.owned.place;
      break;
  }
  if (order != 0) return order;
  // Uses first and second, not a and b, so ties do not depend on the direction: new songs come
  // first, then titles from A to Z.
  if (first.isNew != second.isNew) return first.isNew ? std::strong_ordering::less : std::strong_ordering::greater;
  return first.names->title <=> second.names->title;
}

// ---- Changing filters and sorting

const config::SongCollectionSettings& SongCollectionFilterController::Settings() const {
  return *gameConfig->SongCollectionSettings;
}

void SongCollectionFilterController::OnInjected() {
  // The model starts with no filters, so this adds the default one. The settings must have one, as
  // it is used without a check.
  ToggleFilter(*Settings().DefaultFilter());
  model->ActiveSort = Settings().DefaultSort;
}

// Switches one filter on or off, and never leaves the list empty. Without multiple filters,
// choosing "rock" while "hard" is active first clears "hard", which brings back the default, then
// adds "rock" and removes the default again.
void SongCollectionFilterController::ToggleFilter(Filter& filter, bool enableMultiFilters) {
  Filter& byDefault = *Settings().DefaultFilter();
  if (model->IsFilterActive(filter)) {
    model->RemoveFilter(filter);
  } else {
    // The default means "no other filter", so choosing it clears the rest even when several are
    // allowed.
    if (filter.id == byDefault.id || !(Settings().EnableMultiFilters || enableMultiFilters)) ClearFilters();
    model->AddFilter(filter);
  }
  if (model->ActiveFilters().empty()) model->AddFilter(byDefault);
  // The default cannot stand beside another filter. If it was just chosen, ClearFilters may have
  // added it already. It is then in the list twice, and this removes one of the two.
  if (model->ActiveFilters().size() > 1) model->RemoveFilter(byDefault);
  DispatchChangedEvents();
}

void SongCollectionFilterController::DispatchChangedEvents() {
  // Listeners hear of the new filters before the search is cleared.
  filterChanged->Dispatch({});
  ClearSearch();
}

void SongCollectionFilterController::EnableFilter(Filter& filter, bool enableMultiFilters) {
  if (!model->IsFilterActive(filter)) ToggleFilter(filter, enableMultiFilters);
}

void SongCollectionFilterController::EnableFilter(FilterType type) {
  for (Filter* filter : Settings().Filters())
    if (filter->Type == type) return EnableFilter(*filter, /*enableMultiFilters=*/false);
}

void SongCollectionFilterController::EnableOnly(FilterType type) {
  EnableFilter(type);
  // Loops over a copy, because ToggleFilter changes the model's list. With several filters
  // allowed, the others are still active here and are switched off one by one.
  for (Filter* filter : std::vector(model->ActiveFilters()))
    if (filter->Type != type) ToggleFilter(*filter);
}

bool SongCollectionFilterController::ClearFilters() {
  if (model->ActiveFilters().empty() || model->IsFilterActive(*Settings().DefaultFilter())) return false;
  // Switching off the last one makes ToggleFilter add the default, so the list is not empty
  // afterwards. Each step fires its own signals.
  for (Filter* filter : std::vector(model->ActiveFilters())) ToggleFilter(*filter);
  return true;
}

void SongCollectionFilterController::SetActiveSort(SongCollectionFilterModel::SortType type) {
  model->ActiveSort = type;
  // Leaves the search alone, unlike a change of filters: the songs found are only put in another
  // order.
  filterChanged->Dispatch({});
}

void SongCollectionFilterController::SetSortCriteria(SongCollectionFilterModel::SongSelectionSortCriteria criteria) {
  using enum SongCollectionFilterModel::SongSelectionSortCriteria;
  const bool isName = criteria == Alpha || criteria == AlphaArtist;
  model->SortCriteria = criteria;
  // Replaces any direction set before, so call SetActiveSort after this and not before.
  model->ActiveSort =
      isName ? config::SongCollectionSortType::ScoreAscending : config::SongCollectionSortType::ScoreDescending;
  filterChanged->Dispatch({});
}

void SongCollectionFilterController::SetVariantTypeFilter(std::optional<config::BeatmapVariantType> type) {
  // The same value again fires nothing. Nullopt and Regular count as different here, although
  // IsVariantTypeFilterActive treats them alike.
  if (std::exchange(model->VariantTypeFilter, type) == type) return;
  DispatchChangedEvents();
  variantChanged->Dispatch({});
}

void SongCollectionFilterAnalytics::FilterSelected(SongCollectionFilterChangedSignal) {
  if (!featureFlags->SendSongCollectionFilterAnalyticsEvent()) return;
  // Runs at each change signal, also after a change of sorting, and sends one event per active
  // filter, such as "song_collection_filter_hard". The default is left out, since it is no choice
  // of the player's.
  for (const SongCollectionFilterModel::Filter* filter : model->ActiveFilters())
    if (filter != gameConfig->SongCollectionSettings->DefaultFilter())
      trackAppView->Dispatch({"song_collection_filter_" + filter->idLabel});
}

}  // namespace lumaro
