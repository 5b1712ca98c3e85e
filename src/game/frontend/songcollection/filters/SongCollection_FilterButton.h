/*
 * Two widgets that show parts of the same filter model and keep no copy of its state. The button
 * only reads the model and leaves changes to the popup, while the toggle makes its changes through
 * the controller. Each has its own signal that tells it when to read the model again.
 */
#pragma once
#include "game/frontend/songcollection/filters/SongCollectionFilterModel.h"
#include "game/ui/UIElement.h"

namespace lumaro {

class Face;
class ScreenManager;
class UIButton;

// Shows the active filters, and opens SongCollection_FilterPopup.
class SongCollection_FilterButton final : public UIElement {
 public:
  void OnInjected() override;

 private:
  void Refresh();

  Inject<ScreenManager> screenManager;
  Inject<SongCollectionFilterModel> model;
  Inject<Signal<SongCollectionFilterChangedSignal>> filterChanged;
  Ref<UIButton> button;
  Ref<Face> face;

 public:
  using Authored = Fields<Component, &SongCollection_FilterButton::button, &SongCollection_FilterButton::face>;
};

// Switches between standard and deluxe beatmaps. It also updates itself when other code changes this filter.
class SongCollection_DeluxeFilterToggle final : public UIElement {
 public:
  void OverrideDeluxeToggleBarVisibility(bool visible);
  void OnInjected() override;

 private:
  void Refresh();

  Inject<SongCollectionFilterController> controller;
  Inject<SongCollectionFilterModel> model;
  Inject<logic::FeatureFlags> featureFlags;
  // Fired only when the variant changes, so other filters and the sorting do not refresh the
  // toggles.
  Inject<Signal<SongCollection_BeatmapVariantEvent>> variantChanged;
  // deluxeToggle may be left unset, but regularToggle is used without a check and must be there.
  Ref<Toggle> regularToggle, deluxeToggle;

 public:
  using Authored = Fields<Component, &SongCollection_DeluxeFilterToggle::regularToggle,
                          &SongCollection_DeluxeFilterToggle::deluxeToggle>;
};

}  // namespace lumaro
