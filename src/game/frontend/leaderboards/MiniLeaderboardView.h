#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Ease.h"
#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"

namespace lumaro {

class EngineFactory;
class FlowMotion;
class LeagueLeaderboardElement;
class NoxAudio;
class SwayText;

// A small leaderboard that does not scroll. It shows the leader at the top, and then the user with the players around
// them. When ranks change, the rows move to their new places. Template: Managed/leaderboards/MiniBoard.
class MiniLeaderboardView final : public Component {
 public:
  // Setup() and AnimateChanges() do nothing if the user has no rank in the list.
  void Setup(const LeaderboardRows& list);
  Task<> AnimateChanges(LeaderboardRows list);
  void ResetHasChangesState();
  LeagueLeaderboardElement* TryFindElement(const std::string& clide) const;

  // Returns the indexes of the rows to show, from top to bottom.
  static std::vector<int> RowsInSlots(int userIndex, int rowCount, int displayCount);

  void OnDisabled() override;

 private:
  using Elements = std::vector<Ref<LeagueLeaderboardElement>>;
  struct Pace {
    float move, fade;  // seconds
  };

  LeagueLeaderboardElement& FindOrCreateElement(const Ref<LeagueLeaderboardListData>& row);
  float RowHeight() const;
  Vec2 PlaceOf(float slot) const;
  bool MoveRows(const LeaderboardRows& list, int userIndex, Pace pace);  // false: no row has to move
  void SendAway(LeagueLeaderboardElement& element, int slot, Pace pace);
  void Sleep(LeagueLeaderboardElement& element);
  void ShowUser(const LeaderboardRows& list, int userIndex);
  void PlayPositionSound(const LeagueLeaderboardListData& user);

  Inject<EngineFactory> engineFactory;
  Inject<NoxAudio> noxAudio;
  Inject<config::GameConfig> gameConfig;

  int displayCount = 3;
  float rowSpacing = 5;
  Ref<LeagueLeaderboardElement> itemPrefab;
  Ref<SwayText> userPosTxt;
  Ref<SceneObject> userRankedUpGO, userRankedDownGO;
  Ref<FlowMotion> hasChangesAni;
  float rowChangeAni_Duration = 1, rowChangeAni_FadeOutDuration = 0.5f, rowChangeAni_Delay = 0.5f;  // seconds
  // A factor for the duration when the user does not move up, so that bad news is shorter.
  float rowChangeAni_SpeedMultiForNonUserUp = 0.75f;
  EaseKind rowChangeAni_Ease = EaseKind::InOutCirc;

  Elements spawnedItems, sleptItems;
  int drawnUserIndex = -1;

 public:
  using Self = MiniLeaderboardView;
  using Authored =
      Fields<Component, &Self::displayCount, &Self::rowSpacing, &Self::itemPrefab, &Self::userPosTxt,
             &Self::userRankedUpGO, &Self::userRankedDownGO, &Self::hasChangesAni, &Self::rowChangeAni_Duration,
             &Self::rowChangeAni_FadeOutDuration, &Self::rowChangeAni_Delay, &Self::rowChangeAni_SpeedMultiForNonUserUp,
             &Self::rowChangeAni_Ease>;
};

}  // namespace lumaro
