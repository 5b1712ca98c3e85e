#include "game/frontend/events/leaderboard/SongLeaderboardEvent_AttemptsLeftElement.h"

#include "engine/tween/Tweens.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Theme.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"

namespace lumaro {

void SongLeaderboardEvent_AttemptsLeftElement::OnStarted() {
  if (auto* game = autoSet ? liveOpsEvents->FindAnyTyped<logic::LiveOpsLeaderboardEvent>() : nullptr) Set(*game);
}

void SongLeaderboardEvent_AttemptsLeftElement::Set(const logic::LiveOpsLeaderboardEvent& game) {
  if (!pips) pips.emplace(engineFactory.get(), pipPrefab);
  const int left = game.NumAttemptsLeft();
  pips->ResetIndex();
  for (int attempt = 0; attempt < std::max(left, game.Template().numAttempts); ++attempt)
    pips->GetNext()->SetInk(attempt < left ? Ink::Lamp : Ink::Faint);
  pips->HideRemaining();
}

void SongLeaderboardEvent_AttemptsLeftElement::ShowAttemptUsed(const logic::LiveOpsLeaderboardEvent& game) {
  Set(game);
  Icon& used = *pips->GetVisibleItems().at(std::size_t(game.NumAttemptsLeft() - 1));
  used.SetInk(Ink::Faint);
  PunchScale(*used.Placement(), {0.5f, 0.5f, 0}, Motion::kNumbers.seconds, /*vibrato=*/4);
}

}  // namespace lumaro
