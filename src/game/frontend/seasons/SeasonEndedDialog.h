#pragma once
#include "game/frontend/seasons/SeasonsFrontEnd.h"
#include "game/ui/screens/UIDialog.h"
#include "model/config/rewards.fwd.h"

namespace lumaro::logic {
class SeasonPassContents;
class UserSeasons;
}  // namespace lumaro::logic

namespace lumaro {

class Face;
class FlowMultiToggle;
class PlaySongScreenController;
class PostTransitionPopups;
class RewardElement;
class SeasonElement;
class UIButton;

// Tells the player that the season has ended, and lists all unclaimed rewards. A tap on the button claims and presents
// all of them. Then the next season begins, and the dialog closes.
class SeasonEndedDialog final : public UIDialog {
 public:
  void Setup(Callback<> onComplete) { onCompleteCallback = std::move(onComplete); }
  BackKey OnBackKey() override { return BackKey::Stays; }
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  std::vector<SeasonsFrontEnd::PromisedReward> FindRewards() const;
  void DrawRewards();
  Task<> ClaimAndChangeSeason();

  Inject<PlaySongScreenController> playSongScreenController;
  Inject<PostTransitionPopups> popups;
  Inject<SeasonsFrontEnd> seasonsFrontEnd;
  Inject<logic::SeasonPassContents> seasonContents;
  Inject<logic::UserSeasons> userSeasons;
  Ref<SeasonElement> passElement;  // can be null
  Ref<FlowMultiToggle> state;      // "hasRewards", "hasNoRewards", "claiming"
  Ref<Face> face;
  Ref<UIButton> closeButton;
  Ref<RewardElement> rewardPrefab;

  std::vector<SeasonsFrontEnd::PromisedReward> promises;
  std::vector<Ref<RewardElement>> spawnedRewards;
  Callback<> onCompleteCallback;

 public:
  using Self = SeasonEndedDialog;
  using Authored =
      Fields<UIDialog, &Self::passElement, &Self::state, &Self::face, &Self::closeButton, &Self::rewardPrefab>;
};

}  // namespace lumaro
