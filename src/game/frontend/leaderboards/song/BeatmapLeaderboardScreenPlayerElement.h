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

// A player on a song's board.
struct BeatmapLeaderboardProfile {
  Ref<SocialPlayer> Player{};
  int BeatmapScore = 0;
  int BeatmapRank = 0;  // 0 for the first
  bool Braggable = false, Bragged = false;
};

// A row of a song's board whose changes are steps of a chain: the score counts up, the row moves to another row's place
// while its rank counts, and the way to brag appears. LeagueLeaderboardElement is the row that the boards use.
class BeatmapLeaderboardScreenPlayerElement final : public UIElement {
 public:
  void Setup(const BeatmapLeaderboardProfile& profile);
  float Alpha() const;
  void SetAlpha(float alpha);

  // Each adds the row's own step to a step of the caller's chain.
  void AddScoreUpAnimation(ParallelChainStep& step, int from, int to);
  void AddMovePositionAnimation(MultiChainStep& step, const Ref<Transform>& from, const Ref<Transform>& to,
                                int rankFrom, int rankTo);
  void AddEnableBragAnimation(ParallelChainStep& step);
  void SetupMovePositionAnimation(const Ref<Transform>& from, const Ref<Transform>& to, int rankFrom, int rankTo);
  void CacheAnimations();  // once both ends of a move stand where they will be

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
