#include "game/frontend/songcollection/filters/SongCollection_FilterPopup.h"

#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Toggle.h"
#include "game/app/events/AutoDetach.h"
#include "game/config/values/Colours.h"
#include "game/text/Lang.h"
#include "game/ui/Widgets.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/config/game.h"

namespace lumaro {

namespace {

// Adds a coloured stripe before the filter's name: in the colour of its genre, or else in its own.
void AddColourTag(Toggle& chip, const SongCollectionFilterModel::Filter& filter) {
  const config::SongGenreTemplate* genre = logic::GetGenreTemplate(filter.songTag());
  const std::string& colour = genre ? genre->colour : filter.TagColor;
  if (colour.empty()) return;
  SceneObject* tag = SceneObject::Create("Tag", chip.Placement());
  auto* size = tag->AddComponent<LayoutElement>();
  size->minWidth = size->preferredWidth = 10;
  size->preferredHeight = 40;
  tag->AddComponent<Image>()->SetTint(GetColorFromHexString(colour));
  tag->Transform()->SetSiblingIndex(0);
}

}  // namespace

void SongCollection_FilterPopup::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButton);
  clearButton->AddListener({this, [this] { controller->ClearFilters(); }});
  AutoSignalDetach::Add(*filterChanged, {this, &SongCollection_FilterPopup::OnFilterChanged}, *this);
  MakeChips();
}

void SongCollection_FilterPopup::MakeChips() {
  for (SongCollectionFilterModel::Filter* filter : gameConfig->SongCollectionSettings->Filters()) {
    if (filter->Invisible) continue;
    auto* chip =
        Widgets::Add("FilterChip", chipsParent, SongCollectionFilterModel::NameOf(*filter))->GetComponent<Toggle>();
    chip->Owner()->SetName(filter->idLabel);
    AddColourTag(*chip, *filter);
    chip->OnValueChanged.Add({this, [this, filter](bool) { OnChipTapped(*filter); }});
    elements.push_back({filter, chip});
  }
}

Task<> SongCollection_FilterPopup::TransitionIn() {
  RefreshState();
  return UIDialog::TransitionIn();
}

void SongCollection_FilterPopup::RefreshState() {
  isRefreshing = true;
  for (const Chip& chip : elements) {
    chip.toggle->Owner()->SetActive(model->FilterRequirementsPass(*chip.filter));
    chip.toggle->SetIsOn(model->IsFilterActive(*chip.filter));
  }
  isRefreshing = false;
  clearButton->SetInteractable(!model->IsFilterActive(*gameConfig->SongCollectionSettings->DefaultFilter()));
}

void SongCollection_FilterPopup::OnFilterChanged(SongCollectionFilterChangedSignal) {
  RefreshState();
  if (!gameConfig->SongCollectionSettings->EnableMultiFilters && CanClose()) Close();
}

void SongCollection_FilterPopup::OnChipTapped(SongCollectionFilterModel::Filter& filter) {
  if (!isRefreshing) controller->ToggleFilter(filter);
}

}  // namespace lumaro
