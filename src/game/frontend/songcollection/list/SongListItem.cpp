#include "game/frontend/songcollection/list/SongListItem.h"

#include "game/frontend/home/deluxe/DeluxeModeFeatureUnlocksElement.h"
#include "game/frontend/rewards/cases/CaseUnlockDetailsElement.h"
#include "game/frontend/songinfo/grades/GradeElement.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"

namespace lumaro {

void SongListItem::OnInjected() {
  if (deluxeInfoButton) deluxeInfoButton->AddListener({this, [this] { Tell(SongListAction::ExplainDeluxe); }});
}

void SongListItem::Refresh() {
  if (Config() == SongListEntry()) return;  // put away, perhaps because the session has ended
  if (unlockDetails && Config().VenueUnlockInfo) unlockDetails->Setup(*Config().VenueUnlockInfo);
  if (unlocksAtGrade) unlocksAtGrade->Setup(deluxeBeatmaps->GradeToAddSongToBox());
  if (deluxeUnlocks) deluxeUnlocks->Setup();
  if (!face) return;
  face->SetText(Config().Title);
  face->SetDetail(Config().Detail);
}

}  // namespace lumaro
