#pragma once
#include "game/frontend/songcollection/list/SongListEntry.h"
#include "game/ui/lists/BaseListItem.h"

namespace lumaro {

class Face;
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
  Ref<Face> face;
  Ref<UIButton> deluxeInfoButton;

 public:
  using Authored = Fields<BaseListItem<SongListEntry>, &SongListItem::face, &SongListItem::deluxeInfoButton>;
};

}  // namespace lumaro
