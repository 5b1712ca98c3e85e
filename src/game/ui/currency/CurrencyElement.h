#pragma once
#include "engine/scene/SceneObject.h"
#include "model/config.fwd.h"

namespace lumaro {

class EngineFactory;
class Icon;

// Which currency a widget is about: its sign from the theme, or the picture that the content gives it.
class CurrencyElement final : public Component {
 public:
  void Setup(const config::CurrencyDefinition* currency);  // none changes nothing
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
  Ref<Image> picture;  // over the sign, made when the first one arrives
  std::uint32_t currencyId = 0, loadedCurrencyId = 0;
  bool dontOverrideColour = false;  // a button has one ink for all that it says
  bool shown = true;

 public:
  using Authored = Fields<Component, &CurrencyElement::icon, &CurrencyElement::picture, &CurrencyElement::currencyId,
                          &CurrencyElement::dontOverrideColour>;
};

}  // namespace lumaro
