#pragma once
#include "game/frontend/events/EventElement.h"
#include "game/frontend/events/shuffle/SongShuffleEventSongElement.h"
#include "game/ui/lists/LocalPrefabPool.h"

namespace lumaro {

class EngineFactory;
class Face;
class FlowMultiToggle;
class LiveOpsEventsFrontEnd;
class SwayText;
class UserRoostersClient;

// The daily shuffle's card in the events tab: the songs to choose from; when all plays are used, those that were played
// and what they have brought. States: "CanPlay", "PlayedAll".
class SongShuffleEventElement final : public EventElement {
 public:
  void SetupForAnimateIn() override;
  Task<> ShowLastPlay() override;
  void OnInjected() override { songElements = {engineFactory.get(), songElementPrefab}; }

 private:
  Inject<EngineFactory> engineFactory;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<UserRoostersClient> userRoostersClient;
  Ref<SongShuffleEventSongElement> songElementPrefab;
  Ref<SwayText> countsLeft;
  Ref<Face> completedXpAmountLabel;
  Ref<FlowMultiToggle> states;
  LocalPrefabPool<SongShuffleEventSongElement> songElements;

 public:
  using Self = SongShuffleEventElement;
  using Authored =
      Fields<EventElement, &Self::songElementPrefab, &Self::countsLeft, &Self::completedXpAmountLabel, &Self::states>;
};

}  // namespace lumaro
