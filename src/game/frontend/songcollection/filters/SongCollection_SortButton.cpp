#include "game/frontend/songcollection/filters/SongCollection_SortButton.h"

#include "game/app/events/AutoDetach.h"
#include "game/services/analytics/DynamicEvent.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

using SortCriteria = SongCollectionFilterModel::SongSelectionSortCriteria;
using SortType = SongCollectionFilterModel::SortType;

void SongCollection_BaseSortButton::OnInjected() {
  button->AddListener({this, &SongCollection_BaseSortButton::OnButtonPressed});
  AutoSignalDetach::Add(*filterChanged, {this, [this](SongCollectionFilterChangedSignal) { UpdateState(); }}, *this);
  UpdateState();
}

// ---- The direction

void SongCollection_SortButton::UpdateState() {
  state->ShowOnly(model->ActiveSort == SortType::ScoreAscending ? "ascending" : "descending");
}

void SongCollection_SortButton::OnButtonPressed() {
  const bool wasAscending = model->ActiveSort == SortType::ScoreAscending;
  controller->SetActiveSort(wasAscending ? SortType::ScoreDescending : SortType::ScoreAscending);
  appAnalytics->TrackEvent(
      DynamicEvent("app.view")
          .Add("app_funnel_page",
               wasAscending ? "song_collection_sort_score_descending" : "song_collection_sort_score_ascending"));
}

// ---- The criterion

static constexpr struct {
  SortCriteria criteria;
  const char *textId, *english;  // the English name is shown if the text is missing
} kSorts[] = {                   // in the order in which the button changes them
    {SortCriteria::Score, "sort-score", "Score"},
    {SortCriteria::Alpha, "sort-alpha", "Alphabetical"},
    {SortCriteria::AlphaArtist, "sort-artist", "Artist"},
    {SortCriteria::MostPlayed, "sort-mostplayed", "Most Played"},
    {SortCriteria::DateUnlocked, "sort-date-unlocked", "Date Unlocked"}};

static std::size_t PlaceOfSort(SortCriteria criteria) {
  std::size_t place = 0;
  while (kSorts[place].criteria != criteria) ++place;
  return place;
}

void SongCollection_SortTypeButton::UpdateState() {
  const auto& sort = kSorts[PlaceOfSort(model->SortCriteria)];
  if (text) text->SetLocalisedText(Lang::Tran(sort.textId, sort.english));
}

void SongCollection_SortTypeButton::OnButtonPressed() {
  controller->SetSortCriteria(kSorts[(PlaceOfSort(model->SortCriteria) + 1) % std::size(kSorts)].criteria);
}

}  // namespace lumaro
