#pragma once
#include "game/frontend/songcollection/list/SongListEntry.h"
#include "game/ui/lists/BaseListItem.h"
#include "logic/Systems.h"

namespace lumaro {

class CaseUnlockDetailsElement;
class DeluxeModeFeatureUnlocksElement;
class Face;
class GradeElement;
class UIButton;

enum class SongListAction { Select, Liked, PlayRegularSong, ExplainDeluxe };  // the action of a row that was tapped

// A row of the song list with a text. Base class of the rows with songs.
class SongListItem : public BaseListItem<SongListEntry> {
 public:
  void Refresh() override;
  void OnInjected() override;

 protected:
  void Tell(SongListAction action) { Select(static_cast<int>(action)); }

 private:
  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
  Ref<Face> face;
  Ref<UIButton> deluxeInfoButton;
  Ref<CaseUnlockDetailsElement> unlockDetails;         // for the heading of a venue
  Ref<GradeElement> unlocksAtGrade;                    // for the row about deluxe beatmaps
  Ref<DeluxeModeFeatureUnlocksElement> deluxeUnlocks;  // for the row that says when deluxe beatmaps become available

 public:
  using Authored = Fields<BaseListItem<SongListEntry>, &SongListItem::face, &SongListItem::deluxeInfoButton,
                          &SongListItem::unlockDetails, &SongListItem::unlocksAtGrade, &SongListItem::deluxeUnlocks>;
};

// A row with filters, which scrolls with the list. Its template contains a SongCollection_FilterButton.
class SongCollection_SongList_FilterItem final : public SongListItem {
 public:
  using Authored = Fields<SongListItem>;
};

}  // namespace lumaro
