#pragma once
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "game/config/values/Colours.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config/shop.h"

namespace lumaro {

// Functions for the icon and the colour of a currency.
struct CurrencyDefinitionExtensions {
  static void GetSprite(const config::CurrencyDefinition& definition, EngineFactory& factory,
                        Callback<Sprite*> resultCallback) {
    factory.LoadAsync<Sprite>(definition.IconAsset(), std::move(resultCallback));
  }
  static void GetRawTexture(const config::CurrencyDefinition& definition, EngineFactory& factory,
                            Callback<Texture*> resultCallback) {
    factory.LoadAsync<Texture>(definition.IconRawTextureAsset(), std::move(resultCallback));
  }
  static Color GetColour(const config::CurrencyDefinition& definition) {
    return GetColorFromHexString(definition.Colour);
  }
};

}  // namespace lumaro
