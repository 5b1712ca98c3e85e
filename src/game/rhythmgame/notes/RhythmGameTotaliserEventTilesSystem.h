#pragma once
#include <set>

#include "game/rhythmgame/notes/IInteractionListener.h"
#include "model/config/game.h"
#include "model/vantor.commands/song.fwd.h"

namespace lumaro::logic {
class GameSetup;
class UserLiveOpsEvents;
class VexorPlayerData;
class VexorRandom;
}  // namespace lumaro::logic

namespace lumaro {

class GameInteractionData;
struct PlayAgainEvent;

// Turns some notes into tiles of a totaliser event, and counts the player's points for them. The selection is random,
// but it stays the same until the player has finished the beatmap.
class RhythmGameTotaliserEventTilesSystem final : public Object {
 public:
  void OnInjected() override;
  bool IsActive() const;

  void PopulateInteractions(const std::vector<Ref<Interaction>>& notes);
  void Collected(const CollectableCollectionData& data);
  int GetPointsToGain(const Interaction& note) const;  // 0 without a judgement
  void PopulateEndResult(vantor::commands::RhythmGameEnded_VexorAudit& audit) const;

  int Points = 0;
  float ActiveBoosterMultiplier = 0;  // only for the display of the points
  bool HasActiveBooster() const { return ActiveBoosterMultiplier > 1; }

  Signal<CollectableCollectionData, int, int> OnPointsCollected;  // the source, the new points and the total
  Signal<> OnReset;

 private:
  using Notes = std::vector<Interaction*>;  // only used during a call
  void Init();
  void OnPlayAgain(const PlayAgainEvent& event);
  // Returns how many tiles could not be placed.
  int MarkTiles(Notes candidates, int count, logic::VexorRandom& random) const;
  int Weight(const Interaction& note) const;  // a hold counts as several taps

  // The beats of notes that have paid. A note that is played again after a pause does not pay twice.
  std::set<std::pair<const Interaction*, int>> paid;

  Inject<config::GameConfig> gameConfig;
  Inject<logic::GameSetup> gameSetup;
  Inject<GameInteractionData> gameInteractionData;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents{optional};
  Inject<logic::VexorPlayerData> playerData{optional};
  Inject<EventBus> eventBus{optional};
};

}  // namespace lumaro
