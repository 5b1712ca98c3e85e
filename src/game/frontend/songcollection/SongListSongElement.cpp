/*
 * Fills one row of the song list from its entry. Refresh runs the song or the title path, and the
 * cover of a song arrives later through OnCover, when the row may already have another entry.
 */
#include "game/frontend/songcollection/SongListSongElement.h"

#include "engine/ui/RawImage.h"
#include "game/assets/AssetKind.h"
#include "game/text/Lang.h"
#include "game/ui/EngineFactory.h"
#include "game/ui/UIButton.h"
#include "game/ui/theme/Face.h"
#include "game/ui/theme/SongRow.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"

namespace lumaro {

void SongListSongElement::OnInjected() {
  // A prefab without a button gives null here, and its row then gets no listener.
  if (auto* button = GetComponent<UIButton>()) button->AddListener({this, [this] { Select(); }});
}

void SongListSongElement::Refresh() {
  if (Config().Song) ShowSong();
  else face->SetText(Config().Title);
}

void SongListSongElement::ShowSong() {
  const SongListEntry& entry = Config();
  const config::SongTemplate& song = *entry.Song->Song();
  face->SetText(Lang::Tran(song.SongTitleLoc()));
  face->SetDetail(Lang::Tran(song.SongArtistLoc()));
  row->SetLevel(logic::GetDifficulty(entry.Song)->difficulty);
  row->SetGrade(entry.Grade);
  row->SetNew(entry.Grade == 0);
  row->SetLockText(entry.Title);
  // Locked comes first, so a song that is chosen but not owned still looks locked.
  row->SetState(!entry.IsOwned ? SongRow::State::Locked : entry.IsChosen ? SongRow::State::Selected : SongRow::State::Normal);
  // Removes the cover of the song shown before, which would otherwise stay until the new one is
  // loaded.
  row->Art()->SetPicture(nullptr);
  engineFactory->LoadAsync<EngineObject>(song.CoverArtAsset(), {this, [this, shown = entry.Song](EngineObject* cover) { OnCover(cover, shown); }});
}

void SongListSongElement::OnCover(EngineObject* cover, const config::BeatmapTemplate* song) {
  if (Config().Song == song) row->Art()->SetPicture(TextureOf(cover));  // the row may show another one by now
}

}  // namespace lumaro
