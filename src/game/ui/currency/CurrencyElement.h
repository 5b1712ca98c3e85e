#pragma once
#include "engine/scene/SceneObject.h"
#include "model/config/game.fwd.h"
#include "model/config/shop.fwd.h"

namespace lumaro {

class EngineFactory;
class Icon;

// Shows the icon of a currency: a sign from the theme, or a picture from the content.
class CurrencyElement final : public Component {
 public:
  void Setup(const config::CurrencyDefinition* currency);  // null changes nothing
  void Setup(std::uint32_t currencyId);
  void ShowIcon(bool show);
  RectTransform* IconTransform() const;

  void OnInjected() override { Load(); }

 private:
  void Load();
  void ShowSign(const config::CurrencyDefinition& currency);
  void ShowPicture(const Ref<Sprite>& sprite, Color tint);

  Inject<config::GameConfig> gameConfig{optional};
  Inject<EngineFactory> engineFactory{optional};
  Ref<Icon> icon;
  Ref<Image> picture;  // covers the sign; created when the first picture arrives
  std::uint32_t currencyId = 0, loadedCurrencyId = 0;
  bool dontOverrideColour = false;  // true on a button, whose texts and signs have the same colour
  bool shown = true;

 public:
  using Authored = Fields<Component, &CurrencyElement::icon, &CurrencyElement::picture, &CurrencyElement::currencyId,
                          &CurrencyElement::dontOverrideColour>;
};

}  // namespace lumaro
