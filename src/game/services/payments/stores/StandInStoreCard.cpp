#include "game/services/payments/stores/StandInStoreCard.h"

#include "engine/input/Keyboard.h"
#include "engine/ui/Gui.h"
#include "game/app/contexts/AppContext.h"
#include "game/config/Config.h"
#include "game/services/payments/stores/EnginePaymentsPlatform.h"
#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/UIButton.h"
#include "model/assets.h"

namespace lumaro {

void StandInStoreCard::UseForAllPurchases() { *payments::EnginePaymentsPlatform::AskPlayer = &StandInStoreCard::Ask; }

void StandInStoreCard::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, cancelButton);
  ActAtTap(*this, buyButton, {this, [this] {
                                hasAgreed = true;
                                Close();
                              }});
}

// The game ignores the back key during a purchase, because a real store is outside of the game.
void StandInStoreCard::OnUpdate() {
  if (Keyboard::WentDown(Key::Back) && !Gui::KeepsBackKey() && CanClose()) Close();
}

// Shown on the layer above the loading screen.
Task<bool> StandInStoreCard::Ask(payments::SkuDetails product) {
  EngineFactory& factory = *AppContext::Instance().Container()->Resolve<EngineFactory>();
  Completion<Ref<StandInStoreCard>> created;
  factory.InstantiateUIScreen<StandInStoreCard>(
      Config::AssetConfig().GetAssetById("shop/StandInStoreCard"), factory.TutorialLayer(),
      {&factory, [created](StandInStoreCard* card) mutable { created.Set(card); }});
  const Ref<StandInStoreCard> card = co_await created;
  if (!card) co_return false;

  const LiftedInteractionLock lifted(card->interactionLocker.get());
  card->SetDestroyOnTransitionOut(/*destroy=*/true);
  card->productLabel->SetLocalisedText(Lang::Tran("store-product-" + product.StoreSkuId, product.StoreSkuId));
  card->priceLabel->SetLocalisedText(product.LocalisedPrice);
  card->Enter();
  while (card && card->IsOpen() && card->State() != ScreenState::TransitioningOut) co_await NextFrame();
  co_return card && card->hasAgreed;
}

}  // namespace lumaro
