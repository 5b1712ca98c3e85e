#pragma once
#include "game/services/social/SocialNames.h"
#include "game/ui/screens/UIAnimationScreen.h"
#include "model/vantor.model/social.fwd.h"

namespace lumaro::logic {
class HardGates;
}  // namespace lumaro::logic

namespace lumaro {

class BragSender;
class FlowMultiToggle;
class FriendBragElement_Slimline;
class SocialPlayers;
class UIButton;

// Shown after a song that was started by a friend's brag: both scores, and the winner. If the player has won, they can
// brag back. Otherwise they can try again. If the scores are equal, the friend wins.
class FriendBragResultsScreen final : public UIAnimationScreen {
 public:
  void Setup(const Ptr<model::FriendBragTO>& brag, const Ptr<BeatmapScore>& score, Callback<> onRetrySelected,
             Callback<> onContinueSelected);

  BackKey OnBackKey() override;
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  bool IsBeaten() const;
  void Leave(const Callback<>& way);

  Inject<BragSender> bragSender;
  Inject<SocialPlayers> socialPlayers;
  Inject<logic::HardGates> hardGates;

  Ref<FriendBragElement_Slimline> themElement, youElement;
  Ref<FlowMultiToggle> state;
  Ref<UIButton> retryButton, bragButton;
  std::vector<Ref<UIButton>> continueButtons;
  Ref<FlowMotion> verdictAnimation, victoryAnimation;  // played when the score has been counted

  Ptr<model::FriendBragTO> brag;
  Ptr<BeatmapScore> score;
  Callback<> onRetrySelected, onContinueSelected;

 public:
  using Self = FriendBragResultsScreen;
  using Authored = Fields<UIAnimationScreen, &Self::themElement, &Self::youElement, &Self::state, &Self::retryButton,
                          &Self::bragButton, &Self::continueButtons, &Self::verdictAnimation, &Self::victoryAnimation>;
};

}  // namespace lumaro
