#pragma once
#include "core/callbacks/Signal.h"
#include "game/ui/lists/BaseListItem.h"
#include "game/ui/lists/SwayListFiller.h"

namespace lumaro {

class SongCollectionFilterModel;
class SongTagElement;
struct SongCollectionFilterChangedSignal;

// One genre in the list of genres. It looks selected while it is one of the filters. A tap fires
// SongTagListItemSelectedEvent.
class SongTagListItem final : public BaseListItem<Ptr<config::SongGenreTemplate>> {
 public:
  void Refresh() override;

 private:
  Inject<SongCollectionFilterModel> filterModel;
  Ref<SongTagElement> element;

 public:
  using Authored = Fields<BaseListItem<Ptr<config::SongGenreTemplate>>, &SongTagListItem::element>;
};

// The list of genres.
class SongTagListFiller final : public SwayListFiller<SongTagListItem, Ptr<config::SongGenreTemplate>> {
 public:
  void OnInjected() override;

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<Signal<SongCollectionFilterChangedSignal>> filterChanged;

  bool AutoFillWithAllTags = true;

 public:
  using Authored =
      Fields<SwayListFiller<SongTagListItem, Ptr<config::SongGenreTemplate>>, &SongTagListFiller::AutoFillWithAllTags>;
};

}  // namespace lumaro
