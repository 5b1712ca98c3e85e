#include "game/frontend/home/deluxe/SongTypeSelectElement.h"

#include "game/frontend/home/deluxe/DeluxeBeatmapsClient.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/SongRow.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/BeatmapTOExtensions.h"

namespace lumaro {

void SongTypeSelectElement::OnInjected() {
  selectButton->AddListener({this, [this] { Selected.Dispatch(beatmap.get()); }});
}

void SongTypeSelectElement::SetOnTappedAudio(std::uint32_t audioEventId) {
  selectButton->SetTapAudioTrigger(audioEventId);
}
void SongTypeSelectElement::Setup(config::BeatmapTemplate* chart, bool deluxeType, bool isSelected) {
  beatmap = chart;
  const config::SongDifficulty* difficulty = logic::GetDifficulty(chart);
  face->SetText(Lang::Tran(deluxeType ? "deluxe" : "deluxe-mode-type-standard"));
  face->SetDetail(ShortStatus());
  row->SetLevel(difficulty ? difficulty->difficulty : 0);
  row->SetGrade(logic::BeatmapTOExtensions::GetGradeRank(userBeatmaps->GetOwnedBeatmap(chart)));
  row->SetState(CurrentState() != State::IsOwned ? SongRow::State::Locked
                : isSelected                     ? SongRow::State::Selected
                                                 : SongRow::State::Normal);
  selectButton->SetInteractable(CurrentState() == State::IsOwned);
}

SongTypeSelectElement::State SongTypeSelectElement::CurrentState() const {
  if (userBeatmaps->IsOwned(beatmap.get())) return State::IsOwned;
  if (!deluxeBeatmaps->IsDeluxeFeatureUnlocked()) return State::FeatureNotUnlockedYet;
  if (deluxeBeatmaps->IsDeluxeBeatmapUnlockable(beatmap.get())) return State::CanBeUnlockedFromBox;
  if (deluxeBeatmaps->IsUnlockableInFuture(beatmap.get())) return State::CanBeUnlockedWithMedal;
  return State::ComingSoon;
}

std::string SongTypeSelectElement::ShortStatus() const {
  switch (CurrentState()) {
    case State::CanBeUnlockedFromBox: return Lang::Tran("songs-in-boxes");
    case State::ComingSoon: return Lang::Tran("songs-coming-soon");
    case State::CanBeUnlockedWithMedal:
    case State::FeatureNotUnlockedYet: return Lang::Tran("deluxe-not-earned");
    case State::IsOwned: break;
  }
  const config::BeatmapScore* best = userBeatmaps->GetOwnedBeatmap(beatmap.get())->HighestScore.get();
  if (!best || best->absoluteScore < 1) return Lang::Tran("playsongscreen-no-score-for-song");
  return SwayLang::GetTranslator("best-score").Bind("score", Lang::Number(best->absoluteScore).ToString()).ToString();
}

std::string SongTypeSelectElement::HowToGetIt() const {
  switch (CurrentState()) {
    case State::CanBeUnlockedWithMedal: return deluxeTexts->GetUnlockText().ToString();
    case State::FeatureNotUnlockedYet: return deluxeTexts->GetFeatureUnlockText();
    default: return {};
  }
}

}  // namespace lumaro
