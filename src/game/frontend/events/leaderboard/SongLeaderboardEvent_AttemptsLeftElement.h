#pragma once
#include "engine/scene/Component.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "game/ui/widgets/Icon.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
class UserLiveOpsEvents;
}  // namespace logic
class EngineFactory;

// Shows one icon for each attempt, lit if the attempt is left. With `autoSet`, it shows the latest event by itself.
class SongLeaderboardEvent_AttemptsLeftElement final : public Component {
 public:
  void Set(const logic::LiveOpsLeaderboardEvent& game);
  // Shows the attempt as used before src/logic has counted it.
  void ShowAttemptUsed(const logic::LiveOpsLeaderboardEvent& game);

  void OnStarted() override;

 private:
  Inject<EngineFactory> engineFactory;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Ref<Icon> pipPrefab;
  bool autoSet = false;
  std::optional<LocalPrefabPool<Icon>> pips;

 public:
  using Authored = Fields<Component, &SongLeaderboardEvent_AttemptsLeftElement::pipPrefab,
                          &SongLeaderboardEvent_AttemptsLeftElement::autoSet>;
};

}  // namespace lumaro
