#include "game/frontend/playsong/PlaySongScreen.h"

#include "engine/ui/Label.h"
#include "game/frontend/playsong/PlaySongScreenController.h"
#include "game/services/SongExtensions.h"
#include "game/text/Lang.h"
#include "game/ui/UIButton.h"
#include "game/ui/theme/GradeRings.h"
#include "game/ui/theme/LevelBars.h"
#include "game/ui/theme/Theme.h"
#include "logic/profile/UserBeatmaps.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"

namespace lumaro {

void PlaySongScreen::OnInjected() {
  UIScreen::OnInjected();
  play->AddListener({this, [this] { controller->TryPlaySong(); }});
  previous->AddListener({this, [this] { Step(-1); }});
  next->AddListener({this, [this] { Step(1); }});
}

void PlaySongScreen::SetSong() {
  const Ptr<config::BeatmapTemplate>& beatmap = model->CurrentBeatmapTemplate();
  play->SetInteractable(bool(beatmap));
  if (!beatmap) return;
  config::SongTemplate& song = *beatmap->Song();
  Theme::SelectSong(static_cast<int>(song.id), SongExtensions::GetBaseColor(&song));
  title->SetText(Lang::Tran(song.SongTitleLoc()));
  artist->SetText(Lang::Tran(song.SongArtistLoc()));
  const auto& difficulty = *beatmap->BeatmapVariantReference()->Difficulty();
  level->SetLevel(difficulty.difficulty);
  difficultyName->SetText(Lang::Tran("difficulty_" + difficulty.idLabel));
  grade->SetGrade(model->Grade() ? static_cast<float>(model->Grade()->rank) : 0);
  gradeName->SetText(model->Grade() ? Lang::Tran(model->Grade()->nameLoc()) : "");
  bestScore->SetText(model->Score() ? Lang::Number(model->Score()).ToString() : Lang::Tran("playsongscreen-no-score-for-song"));
}

void PlaySongScreen::Step(int by) {
  const auto& songs = userBeatmaps->Songs();
  int count = static_cast<int>(songs.size()), at = 0;
  while (at < count && songs[at].template_() != model->CurrentBeatmapTemplate().get()) ++at;
  if (count > 1) controller->SetSong(songs[(at + by + count) % count].template_(), SongSelectSourceType::SongCollection, /*playAudio=*/true);
}

}  // namespace lumaro
