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
class PostTransitionPopups;
class RewardElement;
class UIButton;

// Tells the player that the season has ended, and lists all unclaimed rewards. When the dialog closes, all of them are
// claimed and the next season begins.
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
  static Task<> ClaimAndChangeSeason(Ref<SeasonEndedDialog> dialog);

  Inject<PostTransitionPopups> popups;
  Inject<SeasonsFrontEnd> seasonsFrontEnd;
  Inject<logic::SeasonPassContents> seasonContents;
  Inject<logic::UserSeasons> userSeasons;
  Ref<Face> face;
  Ref<UIButton> closeButton;
  Ref<RewardElement> rewardPrefab;

  std::vector<SeasonsFrontEnd::PromisedReward> promises;
  std::vector<Ref<RewardElement>> spawnedRewards;
  Callback<> onCompleteCallback;

 public:
  using Authored =
      Fields<UIDialog, &SeasonEndedDialog::face, &SeasonEndedDialog::closeButton, &SeasonEndedDialog::rewardPrefab>;
};

}  // namespace lumaro
