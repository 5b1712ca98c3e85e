#pragma once
#include "game/text/SwayLang.h"
#include "logic/Systems.h"
#include "model/vantor.model.fwd.h"

namespace lumaro {

namespace logic {
class LegacyShopItem;
}

// The words on an item of the shop, filled with what is in it: its first song, amount of money and box.
class ShopItemLocHelper final : public Object {
 public:
  SwayLangTranslator& GetTitleLoc(const logic::LegacyShopItem& shopItem) const;
  SwayLangTranslator& GetSubtitleLoc(const logic::LegacyShopItem& shopItem) const;
  SwayLangTranslator& GetFooterLoc(const logic::LegacyShopItem& shopItem) const;

 private:
  SwayLangTranslator& DoReplacements(const Translation* translation, const logic::LegacyShopItem& shopItem) const;
  void BindBox(SwayLangTranslator& text, const logic::model::GachaBoxTO& box) const;

  Inject<logic::UserBeatmaps> userBeatmaps;
};

}  // namespace lumaro
