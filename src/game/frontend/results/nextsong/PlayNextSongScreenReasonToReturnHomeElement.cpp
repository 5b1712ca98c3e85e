#include "game/frontend/results/nextsong/PlayNextSongScreenReasonToReturnHomeElement.h"

#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"
#include "game/text/SwayText.h"
#include "game/ui/images/ContextImages.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/platform/VexorTime.h"
#include "model/assets.h"
#include "model/config/boxes.h"
#include "model/vantor.model/boxes.h"

namespace lumaro {

using ReasonElement = PlayNextSongScreenReasonToReturnHomeElement;

void ReasonElement::Setup() {
  reasonToReturnHome = GetReasonToReturn();
  SetupReasonUI();
}

ReasonElement::ReasonToReturnData ReasonElement::GetReasonToReturn() const {
  using Boxes = logic::CampaignGachaBoxesSystem;
  const auto findSlot = [this](auto isReady) -> const config::CampaignGachaBoxSlotTemplate* {
    for (const vantor::model::CampaignGachaBoxSlotTO& each : campaignGachaBoxes->GetActiveSlots()) {
      const config::CampaignGachaBoxSlotTemplate& slot = *each.template_();
      // A box that has nothing to give at the moment is no reason.
      if ((*campaignGachaBoxes.*isReady)(slot, time->Now()) && campaignGachaBoxes->HasContent(slot)) return &slot;
    }
    return nullptr;
  };
  const auto imageOf = [this](const config::CampaignGachaBoxSlotTemplate& slot) -> assets::EngineAsset* {
    const auto* box = campaignGachaBoxes->GetGachaBox(slot);
    return box ? GachaBoxExtensions::GetGachaBoxBakedImage(*box) : nullptr;
  };
  if (const auto* slot = findSlot(&Boxes::CanBeClaimed)) return {eReason::GachaBoxReadyToOpen, imageOf(*slot)};
  if (const auto* slot = findSlot(&Boxes::CanCountdownBegin)) return {eReason::GachaBoxReadyToUnlock, imageOf(*slot)};
  return {};
}

void ReasonElement::SetupReasonUI() {
  Ptr<assets::EngineAsset> picture = reasonToReturnHome.ImageEngineAsset;
  const auto visuals =
      std::ranges::find(reasonVisualData, reasonToReturnHome.Reason, &ReasonToReturnVisualData::Reason);
  if (visuals == reasonVisualData.end()) {
    reasonText->ClearLoc();
  } else {
    reasonText->SetLoc(visuals->Loc);
    if (!picture) picture = assetsConfig->GetAssetById(visuals->SpriteAsset);
  }
  reasonImage->Owner()->SetActive(bool(picture));
  if (picture) reasonImage->SetImage({.imageAsset = picture});
}

}  // namespace lumaro
