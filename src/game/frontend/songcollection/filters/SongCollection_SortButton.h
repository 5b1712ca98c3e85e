#pragma once
#include "game/frontend/songcollection/filters/SongCollectionFilterModel.h"
#include "game/ui/UIElement.h"

namespace lumaro {

class FlowMultiToggle;
class SwayText;
class UIButton;
class VantorAppAnalytics;

// Shows whether the list of songs is sorted upwards or downwards, and turns the order around.
class SongCollection_SortButton final : public UIElement {
 public:
  void OnInjected() override;

 private:
  void UpdateState();
  void OnButtonPressed();

  Inject<SongCollectionFilterController> controller;
  Inject<SongCollectionFilterModel> model;
  Inject<Signal<SongCollectionFilterChangedSignal>> filterChanged;
  Inject<VantorAppAnalytics> appAnalytics;
  Ref<UIButton> button;
  Ref<FlowMultiToggle> state;  // "ascending", "descending"

 public:
  using Self = SongCollection_SortButton;
  using Authored = Fields<UIElement, &Self::button, &Self::state>;
};

// Names what the list of songs is sorted by, and changes it.
class SongCollection_SortTypeButton final : public UIElement {
 public:
  void OnInjected() override;

 private:
  void UpdateState();
  void OnButtonPressed();

  Inject<SongCollectionFilterController> controller;
  Inject<SongCollectionFilterModel> model;
  Inject<Signal<SongCollectionFilterChangedSignal>> filterChanged;
  Ref<UIButton> button;
  Ref<SwayText> text;

 public:
  using Self = SongCollection_SortTypeButton;
  using Authored = Fields<UIElement, &Self::button, &Self::text>;
};

}  // namespace lumaro
