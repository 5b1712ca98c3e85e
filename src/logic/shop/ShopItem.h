#pragma once
#include "logic/RuleRecords.h"
#include "logic/beatmaps/BeatmapUsageData.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/boxes.h"
#include "model/config/rewards.fwd.h"
#include "model/config/shop.h"
#include "model/config/songs.h"
#include "model/vantor.model.h"
#include "model/vantor.model/boxes.fwd.h"
#include "model/vantor.model/purchases.fwd.h"
#include "model/vantor.model/rewards.fwd.h"
#include "model/vantor.model/shop.h"

namespace lumaro::logic {

class ShopSystem;
class UserDebugData;
class VexorLangTranslation;

// Functions for the price and the rewards of a purchasable item.
struct Purchasables {
  static bool IsIAP(const config::BasePurchasableTemplate* purchasable);
  static const config::BaseRewardCollectionTemplate* GetRewards(const config::BasePurchasableTemplate* purchasable);
  // Null if it is free or costs real money.
  static model::CurrencyAmountTO* GetCost(const config::BasePurchasableTemplate* purchasable);
  // Returns the product's name for analytics.
  static std::string GetIAPGameProductId(const config::BasePurchasableTemplate* purchasable);
  // Null if it is sold for game currency.
  static payment::config::IAPSkuTemplate* GetIAPSku(const config::BaseSkuMapping* pricePoint);
};

// Functions for a row of the shop's table.
struct ShopItemTemplateExtensions {
  using Row = config::ShopItemTemplate;
  static int GetCurrencyRewardAmount(const Row* shopItem, const config::CurrencyDefinition* currency);
  static bool IsModeSpendItem(const Row& shopItem);  // its visibility depends on how much the player spends
  static BeatmapUsageData CollateBeatmapRewards(const Row& shopItem, BeatmapUsageData beatmaps = {});
};

// The purchase that an offer starts: for real money or for game currency.
struct ShopPurchaseDataWrapper {
  Ptr<model::IAPPurchaseData> IAPPurchaseData;
  Ptr<model::GameCurrencyPurchaseData> GameCurrencyPurchaseData;

  // Invalid if the price is missing or of an unknown kind.
  static ShopPurchaseDataWrapper Create(const std::string& shopPurchaseId, const config::BaseSkuMapping* pricePoint,
                                        Ptr<model::BasePurchaseDataPayload> payload);
  model::BasePurchaseDataPayload* Payload() const;
  bool IsValid() const { return IAPPurchaseData || GameCurrencyPurchaseData; }
  bool IsIAP() const { return !!IAPPurchaseData; }
  bool IsGameCurrencyPurchase() const { return !!GameCurrencyPurchaseData; }
  std::string ToString() const;  // for the log
};

// An offer in the form that the shop shows.
class IShopItem : public Object {
 public:
  virtual config::ShopCategoryTemplate* Category() const = 0;  // null: its collection determines the place
  virtual int CategoryOrdering() const = 0;
  virtual assets::EngineAsset* ShopItemPrefab() const = 0;
  virtual std::optional<DateTime> ExpiryTime() const = 0;   // nullopt if it has no end
  virtual std::string UniqueShopId() const = 0;             // stays the same while the offer exists
  virtual bool RoosteringEnabled() const { return false; }  // shows a badge until the player has seen it
  virtual ShopPurchaseDataWrapper PurchaseDataWrapper() { return {}; }
};

// An offer from the shop's table. It uses the record in the profile directly.
class LegacyShopItem final : public IShopItem {
 public:
  using Template = config::ShopItemTemplate;
  explicit LegacyShopItem(Ptr<model::ShopItemTO> itemTO) : itemTO(std::move(itemTO)) {}
  static bool IsWithinMaxPurchases(const model::ShopItemTO& item);

  model::ShopItemTO& ItemTO() const { return *itemTO; }
  Template* GetTemplate() const { return itemTO->Template(); }
  config::BasePurchasableTemplate* GetPurchasable() const {
    return GetTemplate() ? GetTemplate()->PurchasableTemplate() : nullptr;
  }
  bool WithinMaxPurchases() const { return IsWithinMaxPurchases(*itemTO); }
  bool IsBundle() const;
  const model::BaseRewardCollectionTO* GetPrecalculatedRewards() const { return itemTO->PreCalculatedRewards.get(); }
  model::GachaBoxRewardTO* GetFirstGachaBoxReward() const;
  model::BeatmapSelectionTO* GetFirstBeatmapSelection() const;
  config::SongTag* GetSongTag() const;
  std::vector<config::BeatmapTemplate*> GetFeaturedSongRewardBeatmaps() const;
  std::string GetTextureID() const { return Concat("ShopItem_", itemTO->Template_id); }

  // The real time, without the time that developers have skipped.
  DateTime GetShowBeginTime() const;
  DateTime GetShowEndTimeWithCheatTimeSkip() const;
  // For a notification. For an item that returns every day, this is the next time.
  DateTime GetShowBeginTimeForNotification() const;
  DateTime GetShowEndTimeForNotification() const;
  std::string GetTitleForAudit() const { return DoShopItemReplacements(GetTemplate()->TitleLoc()); }
  std::string GetSubtitleForAudit() const { return DoShopItemReplacements(GetTemplate()->SubtitleLoc()); }

  config::ShopCategoryTemplate* Category() const override { return nullptr; }
  int CategoryOrdering() const override { return GetTemplate()->CategoryOrdering; }
  assets::EngineAsset* ShopItemPrefab() const override;
  std::optional<DateTime> ExpiryTime() const override;
  std::string UniqueShopId() const override { return Concat("legacy-shop-", itemTO->Template_id); }

 private:
  std::string DoShopItemReplacements(const sharedlang::Translation* translation) const;

  Ptr<model::ShopItemTO> itemTO;
  Inject<ShopSystem> shop;
  Inject<UserDebugData> debugData;
};

}  // namespace lumaro::logic
