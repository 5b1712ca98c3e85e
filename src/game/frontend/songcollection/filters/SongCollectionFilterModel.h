#pragma once
#include "core/callbacks/Signal.h"
#include "data/Ptr.h"
#include "logic/Systems.h"
#include "model/config/songs.h"

namespace lumaro {

// The filters and the sorting of the song collection.
class SongCollectionFilterModel final : public Object {
 public:
  using Filter = config::SongCollectionFilter;
  using FilterType = config::SongCollectionFilterType;
  using SortType = config::SongCollectionSortType;
  enum class SongSelectionSortCriteria { Score, MostPlayed, Alpha, AlphaArtist, DateUnlocked };

  // Contains at least one filter. They are in the order in which the player chose them.
  const std::vector<Filter*>& ActiveFilters() const { return activeFilters; }
  bool IsFilterActive(const Filter& filter) const;
  bool IsFilterActive(FilterType type) const;
  SortType ActiveSort = SortType::NA;  // ascending or descending, for all criteria
  SongSelectionSortCriteria SortCriteria = SongSelectionSortCriteria::Score;
  std::optional<config::BeatmapVariantType> VariantTypeFilter;  // nullopt: standard beatmaps
  bool IsVariantTypeFilterActive(config::BeatmapVariantType type) const {
    return VariantTypeFilter.value_or(config::BeatmapVariantType::Regular) == type;
  }

  void AddFilter(Filter& filter) { activeFilters.push_back(&filter); }
  void RemoveFilter(const Filter& filter);
  static std::string NameOf(const Filter& filter);          // the filter's name in the player's language
  std::string NameOfActiveFilters() const;                  // the same for a single filter, or how many there are
  bool FilterRequirementsPass(const Filter& filter) const;  // whether the filter is available to the player

  // A song must match each kind of filter. If several genres or difficulties are selected, one of them is enough.
  bool DoesBeatmapMatchActiveFilters(const config::BeatmapTemplate* beatmap, bool isDisabledSong) const;
  void Sort(std::vector<config::BeatmapTemplate*>& beatmaps) const;
  void SortByTitle(std::vector<config::BeatmapTemplate*>& beatmaps) const;

  // They are stored for each song, because a sort compares them many times, and the list is searched and sorted again
  // after each letter.
  struct Names {
    std::string title, artist;  // in lower case
  };
  const Names& NamesOf(const config::SongTemplate& song) const;

 private:
  bool HasADifficultyOf(const config::BeatmapTemplate& beatmap) const;
  bool HasAGenreOf(const config::BeatmapTemplate& beatmap) const;

  struct Owned;
  struct SortKey;
  std::strong_ordering Compare(const SortKey& first, const SortKey& second) const;

  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
  Inject<logic::LikedBeatmapsSystem> likedBeatmaps;
  Inject<logic::Requirements> requirements;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Inject<logic::UserRoosters> userRoosters;
  std::vector<Filter*> activeFilters;
  mutable std::unordered_map<std::uint32_t, Names>
      namesOfSongs;  // never cleared, because a change of language starts a new session
};

struct SongCollectionFilterChangedSignal {};  // fired when filters or sorting have changed
struct SongCollection_ClearSearchEvent {};
struct SongCollection_BeatmapVariantEvent {};  // fired when the list changes between standard and deluxe beatmaps
struct TrackAppViewSessionEvent;

// Changes the SongCollectionFilterModel, and fires the signals. All changes must be made here.
class SongCollectionFilterController final : public Object {
 public:
  using Filter = SongCollectionFilterModel::Filter;
  void ToggleFilter(Filter& filter, bool enableMultiFilters = false);
  void EnableFilter(Filter& filter, bool enableMultiFilters);
  void EnableFilter(config::SongCollectionFilterType type);  // enables the first filter of this type, if there is one
  void EnableOnly(config::SongCollectionFilterType type);    // fires no signal if no other filter is enabled
  bool ClearFilters();                                       // false: there were no filters to clear
  void SetActiveSort(SongCollectionFilterModel::SortType type);
  // Names start at A, and everything else at the highest value. SetActiveSort can then change the direction.
  void SetSortCriteria(SongCollectionFilterModel::SongSelectionSortCriteria criteria);
  void SetVariantTypeFilter(std::optional<config::BeatmapVariantType> type);
  void ClearVariantTypeFilter() { SetVariantTypeFilter(std::nullopt); }
  void ClearSearch() { clearSearch->Dispatch({}); }
  void OnInjected() override;

 private:
  const config::SongCollectionSettings& Settings() const;
  void DispatchChangedEvents();

  Inject<config::GameConfig> gameConfig;
  Inject<SongCollectionFilterModel> model;
  Inject<Signal<SongCollectionFilterChangedSignal>> filterChanged;
  Inject<Signal<SongCollection_ClearSearchEvent>> clearSearch;
  Inject<Signal<SongCollection_BeatmapVariantEvent>> variantChanged;
};

// Reports to the analytics which filters are used.
class SongCollectionFilterAnalytics final : public Object {
 public:
  void OnInjected() override { filterChanged->Add(this, &SongCollectionFilterAnalytics::FilterSelected); }

 private:
  void FilterSelected(SongCollectionFilterChangedSignal);

  Inject<SongCollectionFilterModel> model;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<Signal<SongCollectionFilterChangedSignal>> filterChanged;
  Inject<Signal<TrackAppViewSessionEvent>> trackAppView;
};

}  // namespace lumaro
