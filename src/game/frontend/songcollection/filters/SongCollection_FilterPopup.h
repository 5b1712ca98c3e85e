#pragma once
#include "game/frontend/songcollection/filters/SongCollectionFilterModel.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class UIButton;

// Shows all available filters. If only one can be chosen, the popup closes after the choice.
class SongCollection_FilterPopup final : public UIDialog {
 public:
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  struct Chip {
    SongCollectionFilterModel::Filter* filter;
    Ref<Toggle> toggle;
  };
  void MakeChips();
  void RefreshState();
  void OnChipTapped(SongCollectionFilterModel::Filter& filter);
  void OnFilterChanged(SongCollectionFilterChangedSignal);

  Inject<SongCollectionFilterController> controller;
  Inject<SongCollectionFilterModel> model;
  Inject<Signal<SongCollectionFilterChangedSignal>> filterChanged;
  Ref<Transform> chipsParent;
  Ref<UIButton> closeButton, clearButton;
  std::vector<Chip> elements;
  bool isRefreshing = false;

 public:
  using Self = SongCollection_FilterPopup;
  using Authored = Fields<UIDialog, &Self::chipsParent, &Self::closeButton, &Self::clearButton>;
};

}  // namespace lumaro
