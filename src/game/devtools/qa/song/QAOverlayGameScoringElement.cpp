#include "game/devtools/qa/song/QAOverlayGameScoringElement.h"

#include "game/app/events/EventBusAutoDetach.h"
#include "game/devtools/qa/song/CurrentSong.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/scoring/GameScoring.h"
#include "model/config/gameplay.h"

namespace lumaro {

void QAOverlayGameScoringElement::Build(PanelRows rows) {
  rows.Heading("Judgements");
  for (const ScoreType type : gameConfig->TopOfFunnelConfig->DefaultScoreTypesForGame) {
    PanelRows line = rows.Line();
    line.Text(TitleOf(type));
    amounts[type] = line.Text("0");
  }
  AddListener<ScoreRecordedEvent>(*eventBus, {this, &QAOverlayGameScoringElement::OnScoreRecordedEvent}, Owner());
  AddListener<GameControllerStateChangedEvent>(
      *eventBus, {this, &QAOverlayGameScoringElement::OnGameControllerChangedEvent}, Owner());
}

std::string QAOverlayGameScoringElement::TitleOf(ScoreType type) const {
  for (const config::ScoreTypeName& name : gameConfig->TopOfFunnelConfig->ScoreTypeNames)
    if (name.scoreType == type) return Concat(Lang::Tran(name.earlyNameLoc()), type == ScoreType::APLUS ? "+" : "");
  return "";
}

void QAOverlayGameScoringElement::OnGameControllerChangedEvent(const GameControllerStateChangedEvent& event) {
  if (event.NewState != GameController::StateType::SongIntro) return;
  for (auto& [type, amount] : amounts) amount->SetText("0");
}

// Reads the count from GameScoring, which also includes notes from before the panel was opened.
void QAOverlayGameScoringElement::OnScoreRecordedEvent(const ScoreRecordedEvent& event) {
  const auto* scoring = FromCurrentSong<GameScoring>();
  const Ref<Label>* amount = amounts.Find(event.ScoreType);
  const int* count = scoring ? scoring->ScoreTypeCounts().Find(event.ScoreType) : nullptr;
  if (amount && count) (*amount)->SetText(Concat(*count));
}

}  // namespace lumaro
