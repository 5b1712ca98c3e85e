/*
 * Keeps the filter button and the deluxe toggles in step with the filter model. Taps open the
 * popup or go to the controller, and the signals that follow make each widget read the model
 * again. Both also refresh once at the start, before any signal has come.
 */
#include "game/frontend/songcollection/filters/SongCollection_FilterButton.h"

#include "engine/ui/Toggle.h"
#include "game/app/events/AutoDetach.h"
#include "game/frontend/songcollection/filters/SongCollection_FilterPopup.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

using config::BeatmapVariantType;

void SongCollection_FilterButton::OnInjected() {
  button->AddListener({this, [this] { screenManager->RequestDialog<SongCollection_FilterPopup>(); }});
  AutoSignalDetach::Add(*filterChanged, {this, [this](SongCollectionFilterChangedSignal) { Refresh(); }}, *this);
  Refresh();
}

void SongCollection_FilterButton::Refresh() { face->SetText(model->NameOfActiveFilters()); }

void SongCollection_DeluxeFilterToggle::OnInjected() {
  if (deluxeToggle)
    deluxeToggle->OnValueChanged.Add(
        {this, [this](bool isOn) {
           if (isOn) controller->SetVariantTypeFilter(BeatmapVariantType::Promode);
           // Also runs when the toggle was switched off. The model has not changed then, so this
           // switches the active toggle on again.
           Refresh();
         }});
  regularToggle->OnValueChanged.Add(
      {this, [this](bool isOn) {
         // Regular is also active when the filter is nullopt. Without this test, an explicit
         // Regular would be cleared to nullopt and fire signals although the list stays the same.
         if (isOn && !model->IsVariantTypeFilterActive(BeatmapVariantType::Regular))
           controller->ClearVariantTypeFilter();
         Refresh();
       }});
  AutoSignalDetach::Add(*variantChanged, {this, [this](SongCollection_BeatmapVariantEvent) { Refresh(); }}, *this);
  Refresh();
}

void SongCollection_DeluxeFilterToggle::Refresh() {
  if (deluxeToggle) deluxeToggle->SetIsOn(model->IsVariantTypeFilterActive(BeatmapVariantType::Promode));
  regularToggle->SetIsOn(model->IsVariantTypeFilterActive(BeatmapVariantType::Regular));
}

void SongCollection_DeluxeFilterToggle::OverrideDeluxeToggleBarVisibility(bool visible) {
  // Both must hold: a caller can hide the bar, but cannot show it while the feature is off.
  Owner()->SetActive(visible && featureFlags->DeluxeModeEnabled());
}

}  // namespace lumaro
