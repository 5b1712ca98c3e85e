#pragma once
#include "game/text/SwayLang.h"
#include "logic/Systems.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro {

namespace logic {
class LegacyShopItem;
}

// The texts of a shop item. They can mention the item's first song, currency amount and box.
class ShopItemLocHelper final : public Object {
 public:
  SwayLangTranslator& GetTitleLoc(const logic::LegacyShopItem& shopItem) const;
  SwayLangTranslator& GetSubtitleLoc(const logic::LegacyShopItem& shopItem) const;
  SwayLangTranslator& GetFooterLoc(const logic::LegacyShopItem& shopItem) const;

 private:
  SwayLangTranslator& DoReplacements(const Translation* translation, const logic::LegacyShopItem& shopItem) const;
  void BindBox(SwayLangTranslator& text, const vantor::model::GachaBoxTO& box) const;

  Inject<logic::UserBeatmaps> userBeatmaps;
};

}  // namespace lumaro
