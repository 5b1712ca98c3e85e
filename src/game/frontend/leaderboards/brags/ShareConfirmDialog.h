#pragma once
#include "game/services/social/SocialNames.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class FriendBragElement_Slimline;
class SocialPlayers;
class SongInfoElement;
class UIButton;

// Shows a preview of a score that friends will see, and asks whether to share it.
class ShareConfirmDialog final : public UIDialog {
 public:
  void Setup(const BeatmapTemplate& beatmap, const BeatmapScore& score, Callback<> onShareSelected);

  void OnInjected() override;

 protected:
  Task<> TransitionOut() override;

 private:
  Task<> Share();

  Inject<SocialPlayers> socialPlayers;

  Ref<FriendBragElement_Slimline> player;
  Ref<SongInfoElement> songInfo;
  std::vector<Ref<UIButton>> closeButtons;
  Ref<UIButton> selectButton;
  // After sharing, these two replace closeAnimation. The second one starts while the first one still plays.
  Ref<FlowMotion> actualAnimateOut, shareSentAnimation;

  Callback<> onShareSelected;
  bool isShared = false;

 public:
  using Self = ShareConfirmDialog;
  using Authored = Fields<UIDialog, &Self::player, &Self::songInfo, &Self::closeButtons, &Self::selectButton,
                          &Self::actualAnimateOut, &Self::shareSentAnimation>;
};

}  // namespace lumaro
