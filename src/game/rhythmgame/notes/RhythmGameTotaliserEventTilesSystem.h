#pragma once
#include "game/rhythmgame/play/IInteractionListener.h"
#include "model/config/game.h"

namespace lumaro::logic {
class GameSetup;
class VexorPlayerData;
class VexorRandom;
}  // namespace lumaro::logic

namespace lumaro {

class GameInteractionData;

// Event points in a song that is played for a points event: some notes are event tiles and pay when they are hit.
// They are drawn at random, but the same player finds them in the same places until he has played the beatmap once
// more.
class RhythmGameTotaliserEventTilesSystem final : public Object {
 public:
  void OnInjected() override;
  bool IsActive() const;
  void Reset();  // for another try

  void PopulateInteractions(const std::vector<Ref<Interaction>>& notes);
  void Collected(const CollectableCollectionData& data);
  int GetPointsToGain(const Interaction& note) const;  // 0 without a judgement

  int Points = 0;
  float ActiveBoosterMultiplier = 0;  // shown with the points; it does not change them
  bool HasActiveBooster() const { return ActiveBoosterMultiplier > 1; }

  Signal<CollectableCollectionData, int, int> OnPointsCollected;  // from where, how many, and how many there are now
  Signal<> OnReset;

 private:
  using Notes = std::vector<Interaction*>;                                       // only within a call
  int MarkTiles(Notes candidates, int count, logic::VexorRandom& random) const;  // returns how many found no place
  int Weight(const Interaction& note) const;                                     // a hold counts for several taps

  Inject<config::GameConfig> gameConfig;
  Inject<logic::GameSetup> gameSetup;
  Inject<GameInteractionData> gameInteractionData;
  Inject<logic::VexorPlayerData> playerData{optional};
};

}  // namespace lumaro
