#include "game/frontend/songcollection/list/SongListItem.h"

#include "game/ui/buttons/UIButton.h"
#include "game/ui/theme/Face.h"

namespace lumaro {

void SongListItem::OnInjected() {
  if (deluxeInfoButton) deluxeInfoButton->AddListener({this, [this] { Tell(SongListAction::ExplainDeluxe); }});
}

void SongListItem::Refresh() {
  if (!face) return;
  face->SetText(Config().Title);
  face->SetDetail(Config().Detail);
}

}  // namespace lumaro
