#include "game/frontend/profile/cosmetics/CosmeticRewardDialog.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/rewardinfo/effects/PaperFlakes.h"
#include "game/frontend/rewardinfo/elements/CosmeticPicture.h"
#include "game/frontend/rewards/boxes/opening/GachaBoxOpeningSequence.h"
#include "game/frontend/rewards/boxes/opening/OpeningTempo.h"
#include "game/text/SwayText.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "model/config/boxes.h"
#include "model/config/game.h"

namespace lumaro {

static constexpr float kEquippedSeconds = 1;  // from the choice until the dialog closes

void CosmeticRewardDialog::OnInjected() {
  BoxOpeningDialog::OnInjected();
  if (equipButton) equipButton->AddListener({this, &CosmeticRewardDialog::Equip});
}

void CosmeticRewardDialog::Setup(const Cosmetic& won, Callback<> onComplete) {
  cosmetic = won;
  onRecordBoxTransitionOutComplete = std::move(onComplete);
  isEquipped = false;
  if (headerText) headerText->SetLoc(Concat("cosmetic-won-", cosmetic.Kind()));
  if (aboutText) aboutText->SetLoc(Concat("cosmetic-about-", cosmetic.Kind()));
  if (equipButton) {
    equipButton->Owner()->SetActive(cosmetic.CanBeEquipped());
    equipButton->SetInteractable(true);
    equipButton->GetComponent<Face>()->SetText(Lang::Tran("cosmetic-equip"));
  }
  pictureGroup->SetAlpha(0);
  words->SetAlpha(0);
}

const std::string& CosmeticRewardDialog::BoxLabel() const {
  if (!cosmetic.box)
    return cosmetic.callingCard ? callingCardBox
           : cosmetic.trackSkin ? trackSkinBox
           : cosmetic.profileIcon
               ? profileIconBox
               : emoteBox;
  using Kind = logic::CosmeticRewardsSystem::CosmeticBoxType;
  switch (cosmeticRewards->GetCosmeticBoxType(*cosmetic.box)) {
    case Kind::TrackSkin: return trackSkinBox;
    case Kind::Emote: return emoteBox;
    case Kind::Banner: return callingCardBox;
    case Kind::Avatar: return profileIconBox;
    case Kind::MixedMerch: break;
  }
  return genericBox;
}

Ptr<config::BoxOpeningVisual> CosmeticRewardDialog::BoxVisual() const {
  for (const config::GachaBoxVisual& visual : gameConfig->GachaBoxVisuals)
    if (visual.idLabel == BoxLabel()) return visual.OpeningVisual;
  return nullptr;
}

Task<> CosmeticRewardDialog::OpenBoxes() {
  picture->Setup(cosmetic);
  gachaBoxElement->Setup(BoxVisual(), nullptr);
  co_await gachaBoxElement->AnimateDownAndUnlock();
  co_await Raise();
  co_await WaitForContinue(/*toFollow=*/0);
  if (!isEquipped) co_return;
  const InteractionLock lock(*eventBus, "EquippingCosmeticRewardAnimation");
  co_await Wait(kEquippedSeconds);
}

Task<> CosmeticRewardDialog::Raise() {
  pictureGroup->SetAlpha(1);
  gachaBoxElement->Raise(*pictureGroup->Placement());
  co_await tempo->Pause(0.4f);
  gachaBoxElement->Leave();
  co_await tempo->Pause(0.3f);
  audio->PostEvent("SongWon");
  flakes->Burst(60);
  gachaBoxElement->FadeLight(0.5f, 0.8f);
  co_await tempo->Run(FadeTo(*words, 1, Motion::kScreenIn.seconds)).Wait();
}

void CosmeticRewardDialog::Equip() {
  cosmetic.Equip(*vexorClient);
  equipButton->SetInteractable(false);
  equipButton->GetComponent<Face>()->SetText(Lang::Tran("cosmetic-equipped"));
  flakes->Burst(30);
  isEquipped = true;
  accepted.Set();
}

}  // namespace lumaro
