#include "game/frontend/songcollection/filters/SongCollectionFilterModel.h"

#include "core/text/CharUtils.h"
#include "game/text/Lang.h"
#include "game/ui/screens/UIScreen.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/DeluxeBeatmaps.h"
#include "logic/campaign/LikedBeatmapsSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/profile/UserRoosters.h"
#include "logic/requirements/Requirements.h"
#include "model/config/game.h"

namespace lumaro {

using FilterType = config::SongCollectionFilterType;

bool SongCollectionFilterModel::IsFilterActive(const Filter& filter) const {
  return std::ranges::any_of(activeFilters, [&](const Filter* active) { return active->id == filter.id; });
}

bool SongCollectionFilterModel::IsFilterActive(FilterType type) const {
  return std::ranges::any_of(activeFilters, [type](const Filter* active) { return active->Type == type; });
}

void SongCollectionFilterModel::RemoveFilter(const Filter& filter) {
  auto found = std::ranges::find(activeFilters, &filter);
  if (found != activeFilters.end()) activeFilters.erase(found);
}

std::string SongCollectionFilterModel::NameOf(const Filter& filter) {
  const config::SongGenreTemplate* genre = logic::GetGenreTemplate(filter.songTag());
  return Lang::Tran(genre ? genre->displayStringLoc() : filter.NameLoc());
}

bool SongCollectionFilterModel::FilterRequirementsPass(const Filter& filter) const {
  return requirements->IsRequirementsMet(filter.ShowRequirements.get());
}

// Which songs.

bool SongCollectionFilterModel::HasADifficultyOf(const config::BeatmapTemplate& beatmap) const {
  return std::ranges::any_of(activeFilters, [difficulty = logic::GetDifficulty(&beatmap)](const Filter* active) {
    return difficulty && active->songDifficulty() == difficulty;
  });
}

bool SongCollectionFilterModel::HasAGenreOf(const config::BeatmapTemplate& beatmap) const {
  bool isAsked = false;
  const auto genres = beatmap.Song()->GenreTags();
  for (const Filter* active : activeFilters) {
    if (!active->songTag()) continue;
    isAsked = true;
    if (std::ranges::count(genres, active->songTag())) return true;
  }
  return !isAsked;
}

bool SongCollectionFilterModel::DoesBeatmapMatchActiveFilters(
    const config::BeatmapTemplate* beatmap, bool isDisabledSong) const {
  if (!beatmap || !beatmap->Song()) return false;
  if (isDisabledSong || IsFilterActive(FilterType::DisabledSongs))
    return isDisabledSong && IsFilterActive(FilterType::DisabledSongs);
  if (IsFilterActive(FilterType::LikedSongs) && !likedBeatmaps->IsLikedBeatmap(beatmap)) return false;
  if (IsFilterActive(FilterType::UnownedSongs) && userBeatmaps->IsOwned(beatmap)) return false;
  if (IsFilterActive(FilterType::SongDifficulty) && !HasADifficultyOf(*beatmap)) return false;
  if (!HasAGenreOf(*beatmap)) return false;
  if (IsFilterActive(FilterType::DeluxeSongs) && logic::GetBeatmapType(beatmap) != config::BeatmapVariantType::Promode)
    return false;
  if (IsFilterActive(FilterType::SongsWithDeluxeBeatmapsNotUnlockedYet)) {
    config::BeatmapTemplate* deluxe =
        userBeatmaps->IsOwned(beatmap) ? deluxeBeatmaps->GetDeluxeVersion(beatmap) : nullptr;
    if (!deluxe || !std::ranges::count(deluxeBeatmaps->DeluxeBeatmapsUnlockableInFuture(), deluxe)) return false;
  }
  return !IsFilterActive(FilterType::EventSong_Totaliser) || liveOpsEvents->FindEventAutoAssociatedToBeatmap(beatmap);
}

// In which order.

static std::strong_ordering CompareWords(const sharedlang::Translation* a, const sharedlang::Translation* b) {
  return FoldCase(Lang::Tran(a)) <=> FoldCase(Lang::Tran(b));
}

std::strong_ordering SongCollectionFilterModel::CompareTitles(
    const config::BeatmapTemplate& a, const config::BeatmapTemplate& b) {
  return CompareWords(a.Song()->SongTitleLoc(), b.Song()->SongTitleLoc());
}

bool SongCollectionFilterModel::IsNew(const config::BeatmapTemplate& beatmap) const {
  return userRoosters->Contains(userBeatmaps->GetRoosterQueryFor(beatmap));
}

int SongCollectionFilterModel::PlaceOf(const config::BeatmapTemplate& beatmap) const {
  const auto& songs = userBeatmaps->Songs();
  int place = 0;
  while (place < static_cast<int>(songs.size()) && songs[place].template_() != &beatmap) ++place;
  return place;
}

std::strong_ordering SongCollectionFilterModel::Compare(
    const config::BeatmapTemplate& first, const config::BeatmapTemplate& second) const {
  const bool ascending = ActiveSort == SortType::ScoreAscending;
  const config::BeatmapTemplate &a = ascending ? first : second, &b = ascending ? second : first;
  const auto *ownedA = userBeatmaps->GetOwnedBeatmap(&a), *ownedB = userBeatmaps->GetOwnedBeatmap(&b);
  auto score = [](const vantor::model::BeatmapTO& song) {
    return song.HighestScore ? song.HighestScore->normalizedScore : 0;
  };
  const bool bothOwned = ownedA && ownedB;
  std::strong_ordering order = std::strong_ordering::equal;
  switch (SortCriteria) {
    case SongSelectionSortCriteria::Score:
      if (!bothOwned) return CompareTitles(a, b);
      order = std::strong_order(score(*ownedA), score(*ownedB));
      break;
    case SongSelectionSortCriteria::MostPlayed:
      if (!bothOwned) return CompareTitles(a, b);
      order = ownedA->PlayedCount <=> ownedB->PlayedCount;
      break;
    case SongSelectionSortCriteria::Alpha: return CompareTitles(a, b);
    case SongSelectionSortCriteria::AlphaArtist:
      return CompareWords(a.Song()->SongArtistLoc(), b.Song()->SongArtistLoc());
    case SongSelectionSortCriteria::DateUnlocked:
      if (bothOwned) return PlaceOf(a) <=> PlaceOf(b);
      break;
  }
  if (order != 0) return order;
  if (IsNew(first) != IsNew(second)) return IsNew(first) ? std::strong_ordering::less : std::strong_ordering::greater;
  return CompareTitles(first, second);
}

// Changes.

const config::SongCollectionSettings& SongCollectionFilterController::Settings() const {
  return *gameConfig->SongCollectionSettings;
}

void SongCollectionFilterController::OnInjected() {
  ToggleFilter(*Settings().DefaultFilter());
  model->ActiveSort = Settings().DefaultSort;
}

void SongCollectionFilterController::ToggleFilter(Filter& filter, bool enableMultiFilters) {
  Filter& byDefault = *Settings().DefaultFilter();
  if (model->IsFilterActive(filter)) {
    model->RemoveFilter(filter);
  } else {
    if (filter.id == byDefault.id || !(Settings().EnableMultiFilters || enableMultiFilters)) ClearFilters();
    model->AddFilter(filter);
  }
  if (model->ActiveFilters().empty()) model->AddFilter(byDefault);
  if (model->ActiveFilters().size() > 1) model->RemoveFilter(byDefault);
  DispatchChangedEvents();
}

void SongCollectionFilterController::DispatchChangedEvents() {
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

bool SongCollectionFilterController::ClearFilters() {
  if (model->ActiveFilters().empty() || model->IsFilterActive(*Settings().DefaultFilter())) return false;
  for (Filter* filter : std::vector(model->ActiveFilters())) ToggleFilter(*filter);
  return true;
}

void SongCollectionFilterController::SetActiveSort(SongCollectionFilterModel::SortType type) {
  model->ActiveSort = type;
  filterChanged->Dispatch({});
}

void SongCollectionFilterController::SetSortCriteria(SongCollectionFilterModel::SongSelectionSortCriteria criteria) {
  model->SortCriteria = criteria;
  filterChanged->Dispatch({});
}

void SongCollectionFilterController::SetVariantTypeFilter(std::optional<config::BeatmapVariantType> type) {
  if (std::exchange(model->VariantTypeFilter, type) != type) DispatchChangedEvents();
}

void SongCollectionFilterAnalytics::FilterSelected(SongCollectionFilterChangedSignal) {
  if (!featureFlags->SendSongCollectionFilterAnalyticsEvent()) return;
  for (const SongCollectionFilterModel::Filter* filter : model->ActiveFilters())
    if (filter != gameConfig->SongCollectionSettings->DefaultFilter())
      trackAppView->Dispatch({"song_collection_filter_" + filter->idLabel});
}

}  // namespace lumaro
