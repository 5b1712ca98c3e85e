#include "game/devtools/qa/progress/QAOverlayCurrentSongElement.h"

#include "core/collections/ListQueries.h"
#include "core/text/ParseNumber.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/app/events/AutoDetach.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"
#include "logic/friends/LeaderboardNaming.h"
#include "logic/profile/SongEvents.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/gameplay.h"
#include "model/config/scoring.h"

namespace lumaro {

static constexpr int kNoSuchGrade = 2;

template <class T>
T* QAOverlayCurrentSongElement::FromHome() const {
  return DiSceneContext::Exists() ? (*DiSceneContext::Current)->Container()->template Resolve<T>() : nullptr;
}

vantor::model::BeatmapTO* QAOverlayCurrentSongElement::ActiveBeatmapTO() const {
  const auto* model = FromHome<PlaySongScreenModel>();
  return model ? model->CurrentBeatmapTO() : nullptr;
}

Ptr<config::BeatmapTemplate> QAOverlayCurrentSongElement::ActiveBeatmap() const {
  const vantor::model::BeatmapTO* record = ActiveBeatmapTO();
  return record ? record->template_() : nullptr;
}

std::optional<int> QAOverlayCurrentSongElement::DisplayMaximum() const {
  const config::SongDifficulty* difficulty = logic::GetDifficulty(ActiveBeatmap().get());
  for (const auto& row : gameConfig->TopOfFunnelConfig->DisplayScoresForDifficulty)
    if (difficulty && row.Difficulty() == difficulty) return row.MaxScore;
  return {};
}

void QAOverlayCurrentSongElement::Build(PanelRows rows) {
  if (songInfoTemplate) songInfo = rows.Copy(songInfoTemplate)->GetComponent<SongInfoElement>();
  rows.Heading("Best score");
  scoreInputField = rows.Field("Score");
  rows.Buttons({{"Set the score", {this, &QAOverlayCurrentSongElement::HandleSetScorePressed}},
                {"Highest", {this, [this] { SetScore(GetActiveBeatmapMaxScore()); }}}});
  rows.Heading("Grade");
  std::vector<PanelRows::NamedAction> buttons;
  for (config::Grade& grade : gameConfig->Grades)
    if (Exists(grades, grade.idLabel))
      buttons.push_back(
          {grade.idLabel, {this, [this, grade = Ptr<config::Grade>(&grade)] { HandleSetMedalPressed(*grade); }}});
  rows.Buttons(buttons);
}

// Finds the current front end's context each time, because the overlay exists longer than that context.
void QAOverlayCurrentSongElement::Refresh() {
  auto* signal = FromHome<Signal<PlaySongScreenSetSongEvent>>();
  if (signal && songSet.get() != signal) {
    AutoSignalDetach::Add(*signal, {this, &QAOverlayCurrentSongElement::HandleSongSet}, *this);
    songSet = signal;
  }
  const Ptr<config::BeatmapTemplate> beatmap = ActiveBeatmap();
  if (songInfo) songInfo->Owner()->SetActive(bool(beatmap));
  if (songInfo && beatmap) songInfo->Setup(*beatmap, /*hideCoverArt=*/false);
}

void QAOverlayCurrentSongElement::HandleSetScorePressed() {
  std::optional<int> score = ParseNumber<int>(scoreInputField->Text());
  if (!score) return;
  if (const std::optional<int> highest = DisplayMaximum()) score = std::clamp(*score, 0, *highest);
  if (*score >= 1) SetScore(*score);
}

void QAOverlayCurrentSongElement::HandleSetMedalPressed(const config::Grade& grade) {
  const Ptr<config::BeatmapTemplate> beatmap = ActiveBeatmap();
  if (!beatmap) return;
  const config::BeatmapVariantType type = logic::GetBeatmapType(beatmap.get());
  const config::Grade* ofType = nullptr;
  for (const config::Grade* each : gradingSystem->GetSortedGradesAscending(type))
    if (!ofType && each->rank == grade.rank) ofType = each;
  if (!ofType)
    return Logger::Error(
        kNoSuchGrade, Concat("Can't find grade with rank ", grade.rank, " for beatmap type ", EnumName(type)));
  const std::optional<float> fraction =
      gradingSystem->RequiredScoreFraction(ofType, logic::GetDifficulty(beatmap.get()));
  const std::optional<int> highest = DisplayMaximum();
  if (fraction && highest) SetScore(TruncToInt(*fraction * static_cast<float>(*highest)));
}

void QAOverlayCurrentSongElement::SetScore(int score) {
  const Ptr<config::BeatmapTemplate> beatmap = ActiveBeatmap();
  if (!beatmap) return;
  Cheat(CheatType::SongScore, static_cast<int>(beatmap->id), score);
  FromHome<PlaySongScreenController>()->SetSong(beatmap, SongSelectSourceType::SongCollection);

  const std::string name = leaderboardNaming->GetBeatmapLeaderboardName(*beatmap);
  const vantor::model::BeatmapTO* record = ActiveBeatmapTO();
  highScoreChanged->Dispatch({beatmap, name, name, record ? record->HighestScore : nullptr});
  const config::BeatmapVariantType type = logic::GetBeatmapType(beatmap.get());
  highScoreChanged->Dispatch(
      {nullptr, leaderboardNaming->GetGlobalLeaderboardName(type),
       leaderboardNaming->GetGlobalFriendLeaderboardName(type), userBeatmaps->CalculateTotalSongsScore(type)});
  if (!userTransactions->GetUnseenSteps<logic::VenueUnlockedTransactionStep>().empty()) FlushAndRestart();
}

}  // namespace lumaro
