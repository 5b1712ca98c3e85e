#pragma once
#include "game/rhythmgame/play/IInteractionListener.h"
#include "model/config/game.h"
#include "model/vantor.commands.fwd.h"

namespace lumaro::logic {
class GameSetup;
class UserLiveOpsEvents;
class VexorPlayerData;
class VexorRandom;
}  // namespace lumaro::logic

namespace lumaro {

class GameInteractionData;

// Marks some notes of a totaliser event's song as event tiles, and counts the points that the player collects on them.
// The tiles are drawn at random, but stay the same until the player has finished the beatmap once more.
class RhythmGameTotaliserEventTilesSystem final : public Object {
 public:
  void OnInjected() override { Init(); }
  bool IsActive() const;
  void Reset();  // for another try

  void PopulateInteractions(const std::vector<Ref<Interaction>>& notes);
  void Collected(const CollectableCollectionData& data);
  int GetPointsToGain(const Interaction& note) const;  // 0 without a judgement
  void PopulateEndResult(vantor::commands::RhythmGameEnded_VexorAudit& audit) const;

  int Points = 0;
  float ActiveBoosterMultiplier = 0;  // shown with the points; it does not change them
  bool HasActiveBooster() const { return ActiveBoosterMultiplier > 1; }

  Signal<CollectableCollectionData, int, int> OnPointsCollected;  // from where, how many, and how many there are now
  Signal<> OnReset;

 private:
  using Notes = std::vector<Interaction*>;  // only within a call
  void Init();
  int MarkTiles(Notes candidates, int count, logic::VexorRandom& random) const;  // returns how many found no place
  int Weight(const Interaction& note) const;                                     // a hold counts for several taps

  Inject<config::GameConfig> gameConfig;
  Inject<logic::GameSetup> gameSetup;
  Inject<GameInteractionData> gameInteractionData;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents{optional};
  Inject<logic::VexorPlayerData> playerData{optional};
};

}  // namespace lumaro
