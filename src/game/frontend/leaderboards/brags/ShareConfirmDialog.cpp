#include "game/frontend/leaderboards/brags/ShareConfirmDialog.h"

#include "game/frontend/leaderboards/brags/FriendBragElement_Slimline.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/services/social/SocialPlayers.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/beatmaps.h"

namespace lumaro {

static constexpr const char* kShareLock = "ShareDialog";
static constexpr float kUntilShared = 0.2f;  // seconds

void ShareConfirmDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButtons);
  ActAtTap(*this, selectButton, {this, [this] { RunWhileOpen(Share()); }});
}

void ShareConfirmDialog::Setup(const BeatmapTemplate& beatmap, const BeatmapScore& score, Callback<> whenSelected) {
  onShareSelected = std::move(whenSelected);
  isShared = false;
  for (const Ref<FlowMotion>& animation : {shareSentAnimation, actualAnimateOut}) animation->RestoreToOriginalState();
  player->Setup(socialPlayers->User(), &score);
  songInfo->Setup(beatmap);
}

Task<> ShareConfirmDialog::Share() {
  InteractionLock lock(*eventBus, kShareLock);
  if (onShareSelected) onShareSelected();
  actualAnimateOut->PlayFromStart();
  co_await Wait(kUntilShared);
  co_await shareSentAnimation->PlayCoroutine();
  isShared = true;
  lock.End();
  Close();
}

Task<> ShareConfirmDialog::TransitionOut() {
  if (!isShared) co_await UIDialog::TransitionOut();
}

}  // namespace lumaro
