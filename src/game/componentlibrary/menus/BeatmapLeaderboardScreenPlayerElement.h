#pragma once
#include "game/ui/UIElement.h"

namespace lumaro {

class InterpolateNumberCustomAction;
class MotionChainStep;
class MoveCurveCustomAction;
class MultiChainStep;
class ParallelChainStep;
class SocialPlayer;
class SwayText;
class UIButton;

// A player on the leaderboard of a song.
struct BeatmapLeaderboardProfile {
  Ref<SocialPlayer> Player{};
  int BeatmapScore = 0;
  int BeatmapRank = 0;  // 0 is the first place
  bool Braggable = false, Bragged = false;
};

// A leaderboard row whose changes are steps of an animation chain: the score counts up, the row moves to another row's
// place, and the brag button appears. The leaderboards themselves use LeagueLeaderboardElement.
class BeatmapLeaderboardScreenPlayerElement final : public UIElement {
 public:
  void Setup(const BeatmapLeaderboardProfile& profile);
  float Alpha() const;
  void SetAlpha(float alpha);

  // Each of these adds an animation of the row to `step`.
  void AddScoreUpAnimation(ParallelChainStep& step, int from, int to);
  void AddMovePositionAnimation(MultiChainStep& step, const Ref<Transform>& from, const Ref<Transform>& to,
                                int rankFrom, int rankTo);
  void AddEnableBragAnimation(ParallelChainStep& step);
  void SetupMovePositionAnimation(const Ref<Transform>& from, const Ref<Transform>& to, int rankFrom, int rankTo);
  void CacheAnimations();  // call it when the rows at both ends of the move have their final places

  void OnInjected() override;

 private:
  Ref<SwayText> scoreLabel, rankLabel;
  Ref<UIButton> bragButton;
  Ref<SceneObject> isPlayerObj, BraggedObject;
  Ref<CanvasGroup> canvasGroup;
  Ref<MotionChainStep> animateScoreUp, animatePositionUp, animatePositionDown, animateEnableBrag;
  Ref<InterpolateNumberCustomAction> interpolateScoreUpAction, interpolateRankNumberAction;
  std::vector<Ref<MoveCurveCustomAction>> moveCurveActions;

 public:
  using Self = BeatmapLeaderboardScreenPlayerElement;
  using Authored =
      Fields<UIElement, &Self::scoreLabel, &Self::rankLabel, &Self::bragButton, &Self::isPlayerObj,
             &Self::BraggedObject, &Self::canvasGroup, &Self::animateScoreUp, &Self::animatePositionUp,
             &Self::animatePositionDown, &Self::animateEnableBrag, &Self::interpolateScoreUpAction,
             &Self::interpolateRankNumberAction, &Self::moveCurveActions>;
};

}  // namespace lumaro
