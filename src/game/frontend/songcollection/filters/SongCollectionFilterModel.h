#pragma once
#include "core/callbacks/Signal.h"
#include "data/Ptr.h"
#include "logic/Systems.h"
#include "model/config/gameplay.h"
#include "model/config/songs.h"

namespace lumaro {

// Which of the player's songs are listed, and in which order.
class SongCollectionFilterModel final : public Object {
 public:
  using Filter = config::SongCollectionFilter;
  using FilterType = config::SongCollectionFilterType;
  using SortType = config::SongCollectionSortType;
  enum class SongSelectionSortCriteria { Score, MostPlayed, Alpha, AlphaArtist, DateUnlocked };

  // never empty; in the order of their choice
  const std::vector<Filter*>& ActiveFilters() const { return activeFilters; }
  bool IsFilterActive(const Filter& filter) const;
  bool IsFilterActive(FilterType type) const;
  SortType ActiveSort = SortType::NA;  // ascending or not, whatever is compared
  SongSelectionSortCriteria SortCriteria = SongSelectionSortCriteria::Score;
  std::optional<config::BeatmapVariantType> VariantTypeFilter;  // none: the usual charts
  bool IsVariantTypeFilterActive(config::BeatmapVariantType type) const {
    return VariantTypeFilter.value_or(config::BeatmapVariantType::Regular) == type;
  }

  void AddFilter(Filter& filter) { activeFilters.push_back(&filter); }
  void RemoveFilter(const Filter& filter);
  static std::string NameOf(const Filter& filter);          // for the player
  bool FilterRequirementsPass(const Filter& filter) const;  // whether the player is offered it

  // Kinds of filters must all agree; of several genres or difficulties one is enough.
  bool DoesBeatmapMatchActiveFilters(const config::BeatmapTemplate* beatmap, bool isDisabledSong) const;
  void Sort(std::vector<config::BeatmapTemplate*>& beatmaps) const;
  void SortByTitle(std::vector<config::BeatmapTemplate*>& beatmaps) const;

 private:
  bool HasADifficultyOf(const config::BeatmapTemplate& beatmap) const;
  bool HasAGenreOf(const config::BeatmapTemplate& beatmap) const;

  // What a song is ordered by. It is read once for each song, because a sort compares it many times, and the list is
  // sorted again at each letter of a search.
  struct Names {
    std::string title, artist;  // without their case
  };
  struct Owned;
  struct SortKey;
  const Names& NamesOf(const config::SongTemplate& song) const;
  std::strong_ordering Compare(const SortKey& first, const SortKey& second) const;

  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
  Inject<logic::LikedBeatmapsSystem> likedBeatmaps;
  Inject<logic::Requirements> requirements;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Inject<logic::UserRoosters> userRoosters;
  std::vector<Filter*> activeFilters;
  mutable std::unordered_map<std::uint32_t, Names> namesOfSongs;  // a change of language begins a new session
};

struct SongCollectionFilterChangedSignal {};  // or the order
struct SongCollection_ClearSearchEvent {};
struct TrackAppViewSessionEvent;

// The only one who changes it, and tells everybody.
class SongCollectionFilterController final : public Object {
 public:
  using Filter = SongCollectionFilterModel::Filter;
  void ToggleFilter(Filter& filter, bool enableMultiFilters = false);
  void EnableFilter(Filter& filter, bool enableMultiFilters);
  void EnableFilter(config::SongCollectionFilterType type);  // the first of that kind, if there is one
  bool ClearFilters();                                       // false: nothing was filtered
  void SetActiveSort(SongCollectionFilterModel::SortType type);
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
};

// Reports which filters players use.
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
