#include "game/ui/currency/CurrencyElement.h"

#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "game/ui/currency/CurrencyDefinitionExtensions.h"
#include "game/ui/widgets/Face.h"
#include "model/assets.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/shop.h"

namespace lumaro {

namespace {

Sign SignOf(const config::CurrencyDefinition* currency, const config::GameConfig& config) {
  const config::CommonCurrencies& common = *config.CommonCurrencies;
  const config::LiveOpsTotaliserEventSettings* totaliser = config.LiveOpsTotaliserEventSettings.get();
  if (currency == common.SoftCurrency()) return Sign::Coin;
  if (currency == common.HardCurrency()) return Sign::Gem;
  if (currency == common.StarsCurrency()) return Sign::Star;
  if (totaliser && currency == totaliser->pointsCurrency()) return Sign::Lamp;
  if (totaliser && currency == totaliser->boostersCurrency()) return Sign::Up;
  if (currency->idLabel == "tickets") return Sign::Ticket;  // each event has its own name for them
  return Sign::Flag;                                        // the currencies of seasons and events
}

}  // namespace

void CurrencyElement::Setup(const config::CurrencyDefinition* currency) {
  if (currency) Setup(currency->id);
}

void CurrencyElement::Setup(std::uint32_t id) {
  currencyId = id;
  Load();
}

void CurrencyElement::ShowIcon(bool show) {
  if (std::exchange(shown, show) == show) return;
  loadedCurrencyId = 0;
  if (show) return Load();
  if (auto* face = GetComponent<Face>()) face->SetSign(Sign::None);
  icon->Owner()->SetActive(false);
}

RectTransform* CurrencyElement::IconTransform() const { return As<RectTransform>(icon->Placement()); }

void CurrencyElement::Load() {
  if (!shown || !gameConfig || std::exchange(loadedCurrencyId, currencyId) == currencyId) return;
  const config::CurrencyDefinition* currency = gameConfig->GetCurrencyById(currencyId);
  if (!currency) return;
  ShowSign(*currency);
  if (!currency->IconAsset() || !engineFactory) return;
  const Color tint =
      dontOverrideColour || currency->Colour.empty()
          ? Color{1, 1, 1, 1}
          : CurrencyDefinitionExtensions::GetColour(*currency);
  CurrencyDefinitionExtensions::GetSprite(
      *currency, *engineFactory,
      {this, [this, id = currencyId, tint](Sprite* sprite) {
         if (sprite && id == currencyId) ShowPicture(sprite, tint);
       }});
}

void CurrencyElement::ShowSign(const config::CurrencyDefinition& currency) {
  const Sign sign = SignOf(&currency, *gameConfig);
  // Currencies that share the flag are told apart by their colours. The others have drawings in colours of their own.
  const bool isTinted = sign == Sign::Flag && !dontOverrideColour && !currency.Colour.empty();
  const Ink ink = isTinted ? Ink::Chalk : Ink::Own;
  if (auto* face = GetComponent<Face>()) {  // Face would show its own sign again
    face->SetSign(sign);
    if (!dontOverrideColour) face->SetInk(ink);
  }
  icon->SetShown(sign);
  if (!dontOverrideColour) icon->SetInk(ink);
  icon->SetTint(isTinted ? CurrencyDefinitionExtensions::GetColour(currency) : Color{1, 1, 1, 1});
  icon->Owner()->SetActive(true);
  if (picture) picture->SetEnabled(false);
}

// The sign stays invisible in the layout and keeps the space for the picture.
void CurrencyElement::ShowPicture(const Ref<Sprite>& sprite, Color tint) {
  if (!picture) {
    picture = SceneObject::Create("Picture", icon->Placement())->AddComponent<Image>();
    picture->catchesTouches = false;
    picture->SetPreserveAspect(true);
    auto* area = As<RectTransform>(picture->Placement());
    area->SetAnchorMin({0, 0});
    area->SetAnchorMax({1, 1});
    area->SetSizeDelta({0, 0});
  }
  picture->SetPicture(sprite);
  picture->SetTint(tint);
  picture->SetEnabled(true);
  icon->SetTint({1, 1, 1, 0});
}

}  // namespace lumaro
