#pragma once
#include "game/frontend/rewardinfo/elements/Cosmetic.h"
#include "game/frontend/rewards/boxes/opening/BoxOpeningDialog.h"
#include "model/config/boxes.fwd.h"

namespace lumaro {

namespace logic {
class CosmeticRewardsSystem;
}
class CosmeticPicture;
class NoxAudio;
class PaperFlakes;
class SwayText;

// Opens a box with a cosmetic item in it.
class CosmeticRewardDialog final : public BoxOpeningDialog {
 public:
  void Setup(const Cosmetic& won, Callback<> onComplete);
  void OnInjected() override;

 private:
  Task<> OpenBoxes() override;
  Task<> Raise();
  void Equip();
  const std::string& BoxLabel() const;
  Ptr<config::BoxOpeningVisual> BoxVisual() const;

  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<NoxAudio> audio;
  Inject<logic::CosmeticRewardsSystem> cosmeticRewards;
  Ref<CosmeticPicture> picture;
  Ref<CanvasGroup> pictureGroup, words;
  Ref<PaperFlakes> flakes;
  Ref<SwayText> headerText, aboutText;  // optional, as is the button
  Ref<UIButton> equipButton;
  // Labels of records in GachaBoxVisuals.
  std::string callingCardBox, trackSkinBox, profileIconBox, emoteBox, genericBox;
  Cosmetic cosmetic;
  bool isEquipped = false;

 public:
  using Self = CosmeticRewardDialog;
  using Authored =
      Fields<BoxOpeningDialog, &Self::picture, &Self::pictureGroup, &Self::words, &Self::flakes, &Self::headerText,
             &Self::aboutText, &Self::equipButton, &Self::callingCardBox, &Self::trackSkinBox, &Self::profileIconBox,
             &Self::emoteBox, &Self::genericBox>;
};

}  // namespace lumaro
