#include "game/frontend/songinfo/SongCollectionCountElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "logic/campaign/UnlockSongProcess.h"
#include "logic/profile/UserBeatmaps.h"

namespace lumaro {

void SongCollectionCountElement::OnStarted() {
  AutoSignalDetach::Add(
      *collectionChanged, {this, [this](const logic::SongCollectionDataChanged&) { Refresh(); }}, *this);
  Refresh();
}

void SongCollectionCountElement::Refresh() {
  text->SetLoc(
      SwayLang::GetTranslator("songcollection-header-count").Bind("num", beatmaps->NumUnlockedSongsWithoutFtueSongs()));
}

}  // namespace lumaro
