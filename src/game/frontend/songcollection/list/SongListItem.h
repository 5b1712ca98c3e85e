#pragma once
#include "game/frontend/songcollection/list/SongListEntry.h"
#include "game/ui/lists/BaseListItem.h"
#include "logic/Systems.h"

namespace lumaro {

class CaseUnlockDetailsElement;
class Face;
class GradeElement;
class UIButton;

enum class SongListAction { Select, Liked, PlayRegularSong, ExplainDeluxe };  // what was pressed on a line

// A line of the song list that only says something. Songs derive from it.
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
  Ref<CaseUnlockDetailsElement> unlockDetails;  // of a venue's header
  Ref<GradeElement> unlocksAtGrade;             // of the line about deluxe charts

 public:
  using Authored = Fields<BaseListItem<SongListEntry>, &SongListItem::face, &SongListItem::deluxeInfoButton,
                          &SongListItem::unlockDetails, &SongListItem::unlocksAtGrade>;
};

}  // namespace lumaro
