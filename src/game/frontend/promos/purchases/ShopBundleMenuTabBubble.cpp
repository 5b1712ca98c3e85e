#include "game/frontend/promos/purchases/ShopBundleMenuTabBubble.h"

#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"
#include "game/frontend/shop/ShopScreenRoosters.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/shapes/GradientCore.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/shop/ShopItem.h"
#include "logic/utilities/VantorTime.h"
#include "model/vantor.model.h"
#include "model/vantor.model/boxes.h"
#include "model/vantor.model/rewards.h"

namespace lumaro {

void ShopBundleMenuTabBubble::OnInjected() {
  UIAnimationScreen::OnInjected();
  selectButton->AddListener({this, &ShopBundleMenuTabBubble::HandleSelect});
  CloseAtTap(*this, closeButtons);
}

void ShopBundleMenuTabBubble::Populate(const Ref<logic::LegacyShopItem>& item) {
  shopItem = item;
  const int gifts = shopRoosters->GetShopTabFreeGemsRoosterCount();
  selectButton->EnableAlertRooster(gifts > 0, gifts);
  const vantor::model::GachaBoxRewardTO* reward = item->GetFirstGachaBoxReward();
  if (!reward || !reward->GachaBox) return;
  if (bundleImage) bundleImage->SetImage({.imageAsset = GachaBoxExtensions::GetGachaBoxBakedImage(*reward->GachaBox)});
  if (!bundleBackgroundGradientImage) return;
  const std::optional<Gradient> gradient =
      GachaBoxExtensions::GetGachaBoxBackedImageBackgroundGradient(reward->GachaBox->box());
  bundleBackgroundGradientImage->Owner()->SetActive(gradient.has_value());
  if (gradient) bundleBackgroundGradientImage->SetGradient(*gradient);
}

void ShopBundleMenuTabBubble::OnUpdate() {
  const bool hasEnded = time->Timestamp() >= shopItem->ExpiryTime();
  if (CanClose() && (hasEnded || !mainMenuController->SongFlowActive())) Close();
}

void ShopBundleMenuTabBubble::HandleSelect() {
  if (!CanClose()) return;
  RunToTheEnd(mainMenuController->StartShopFlow(shopItem));
  Close();
}

}  // namespace lumaro
