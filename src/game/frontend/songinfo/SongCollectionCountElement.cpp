/*
 * Counts the player's regular, non-tutorial songs and writes the number into a header text. The
 * count is made afresh on start and after each change signal, so no running total has to be kept
 * in step.
 */
#include "game/frontend/songinfo/SongCollectionCountElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "model/config/beatmaps.h"
#include "model/vantor.model.h"

namespace lumaro {

void SongCollectionCountElement::OnStarted() {
  AutoSignalDetach::Add(
      *collectionChanged, {this, [this](const logic::SongCollectionDataChanged&) { Refresh(); }}, *this);
  // The signal reports only later changes, so the first number is set here.
  Refresh();
}

int SongCollectionCountElement::NumOwnedSongs(const logic::UserBeatmaps& beatmaps) {
  int songs = 0;
  for (const vantor::model::BeatmapTO& owned : beatmaps.Songs()) {
    const config::BeatmapTemplate* beatmap = owned.template_();
    // Other variants are skipped: a song owned as a regular and a deluxe beatmap adds 1, not 2.
    const bool isRegular = logic::GetBeatmapType(beatmap) == config::BeatmapVariantType::Regular;
    if (isRegular && !logic::IsTutorial(beatmap)) ++songs;
  }
  return songs;
}

void SongCollectionCountElement::Refresh() {
  text->SetLoc(SwayLang::GetTranslator("songcollection-header-count").Bind("num", NumOwnedSongs(*beatmaps)));
}

}  // namespace lumaro
