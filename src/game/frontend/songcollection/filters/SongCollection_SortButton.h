#pragma once
#include "game/frontend/songcollection/filters/SongCollectionFilterModel.h"
#include "game/ui/UIElement.h"

namespace lumaro {

class FlowMultiToggle;
class SwayText;
class UIButton;
class VantorAppAnalytics;

// A button for the order of the list of songs. It always shows the present one.
class SongCollection_BaseSortButton : public UIElement {
 public:
  void OnInjected() override;

 protected:
  Inject<SongCollectionFilterController> controller;
  Inject<SongCollectionFilterModel> model;

 private:
  virtual void UpdateState() = 0;
  virtual void OnButtonPressed() = 0;

  Inject<Signal<SongCollectionFilterChangedSignal>> filterChanged;
  Ref<UIButton> button;

 public:
  using Authored = Fields<UIElement, &SongCollection_BaseSortButton::button>;
};

// Shows whether the list is sorted upwards or downwards, and turns the order around.
class SongCollection_SortButton final : public SongCollection_BaseSortButton {
  void UpdateState() override;
  void OnButtonPressed() override;

  Inject<VantorAppAnalytics> appAnalytics;
  Ref<FlowMultiToggle> state;  // "ascending", "descending"

 public:
  using Authored = Fields<SongCollection_BaseSortButton, &SongCollection_SortButton::state>;
};

// Names what the list is sorted by, and changes it.
class SongCollection_SortTypeButton final : public SongCollection_BaseSortButton {
  void UpdateState() override;
  void OnButtonPressed() override;

  Ref<SwayText> text;

 public:
  using Authored = Fields<SongCollection_BaseSortButton, &SongCollection_SortTypeButton::text>;
};

}  // namespace lumaro
