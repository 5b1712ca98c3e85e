#include "game/rhythmgame/hud/SongFinale.h"

#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/scoring/GameScoring.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/FlowMotion.h"

namespace lumaro {

static constexpr int kStreakWorthTelling = 10;  // a shorter one would spoil the praise

void SongFinale::OnInjected() {
  if (eventBus) eventBus->AddListener<GameControllerStateChangedEvent>(this, &SongFinale::OnStateChanged);
}

std::string_view SongFinale::Praise() const {
  int missed = 0, notBest = 0;
  for (const auto& [type, count] : gameScoring->ScoreTypeCounts()) {
    if (type == config::ScoreType::Miss) missed = count;
    if (type != config::ScoreType::APLUS && type != config::ScoreType::None) notBest += count;
  }
  return notBest == 0 ? "song-finale-perfect" : missed == 0 ? "song-finale-no-miss" : "song-finale-done";
}

void SongFinale::OnStateChanged(const GameControllerStateChangedEvent& event) {
  using State = GameController::StateType;
  const bool isOver = event.NewState == State::SongCompleteWaitingForResults;
  if (event.NewState != State::Results) visuals->SetActive(isOver);
  if (!isOver) return;
  word->SetLoc(Praise());
  streak->SetLoc(SwayLang::GetTranslator("accuracy-feedback-streak").Bind("streak", gameScoring->MaxScoringStreak()));
  streak->Owner()->SetActive(gameScoring->MaxScoringStreak() >= kStreakWorthTelling);
  animation->PlayFromStart();
}

}  // namespace lumaro
