#pragma once
#include "engine/scene/Component.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "game/ui/theme/Icon.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
}
class EngineFactory;

// A sign for each attempt in a room, lit while it is left.
class SongLeaderboardEvent_AttemptsLeftElement final : public Component {
 public:
  void Set(const logic::LiveOpsLeaderboardEvent& game);
  void ShowAttemptUsed(const logic::LiveOpsLeaderboardEvent& game);  // before the rules know of it

 private:
  Inject<EngineFactory> engineFactory;
  Ref<Icon> pipPrefab;
  std::optional<LocalPrefabPool<Icon>> pips;

 public:
  using Authored = Fields<Component, &SongLeaderboardEvent_AttemptsLeftElement::pipPrefab>;
};

}  // namespace lumaro
