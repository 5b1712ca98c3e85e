#pragma once
#include "logic/RuleRecords.h"
#include "logic/beatmaps/BeatmapUsageData.h"
#include "model/config/boxes.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"
#include "model/config/songs.h"
#include "model/vantor.model.h"

namespace lumaro::logic {

class ShopSystem;
class UserDebugData;
class VexorLangTranslation;

// What it takes to buy something of the configuration's shop, and what comes of it.
struct Purchasables {
  static bool IsIAP(const config::BasePurchasableTemplate* purchasable) {
    return As<const config::IAPPurchasableTemplate>(purchasable) != nullptr;
  }
  static const config::BaseRewardCollectionTemplate* GetRewards(const config::BasePurchasableTemplate* purchasable);
  // none: free, or paid in the app store
  static model::CurrencyAmountTO* GetCost(const config::BasePurchasableTemplate* purchasable);
  // names the product in analytics
  static std::string GetIAPGameProductId(const config::BasePurchasableTemplate* purchasable);
  // none for game money
  static payment::config::IAPSkuTemplate* GetIAPSku(const config::BaseSkuMapping* pricePoint);
};

// Queries on a row of the shop's table.
struct ShopItemTemplateExtensions {
  using Row = config::ShopItemTemplate;
  static int GetCurrencyRewardAmount(const Row* shopItem, const config::CurrencyDefinition* currency);
  static bool IsModeSpendItem(const Row& shopItem);  // it is shown by how much the player spends
  static BeatmapUsageData CollateBeatmapRewards(const Row& shopItem, BeatmapUsageData beatmaps = {});
};

// What starts when an offer is bought: a purchase in the app store, or one with the game's own money.
struct ShopPurchaseDataWrapper {
  Ptr<model::IAPPurchaseData> IAPPurchaseData;
  Ptr<model::GameCurrencyPurchaseData> GameCurrencyPurchaseData;

  // Not valid when the price point is missing or of an unknown kind.
  static ShopPurchaseDataWrapper Create(const std::string& shopPurchaseId, const config::BaseSkuMapping* pricePoint,
                                        Ptr<model::BasePurchaseDataPayload> payload);
  model::BasePurchaseDataPayload* Payload() const;
  bool IsValid() const { return IAPPurchaseData || GameCurrencyPurchaseData; }
  bool IsIAP() const { return !!IAPPurchaseData; }
  bool IsGameCurrencyPurchase() const { return !!GameCurrencyPurchaseData; }
};

// An offer as the shop shows it.
class IShopItem : public Object {
 public:
  virtual config::ShopCategoryTemplate* Category() const = 0;  // none: its collection places it
  virtual int CategoryOrdering() const = 0;
  virtual assets::EngineAsset* ShopItemPrefab() const = 0;
  virtual std::optional<DateTime> ExpiryTime() const = 0;   // none: it does not end
  virtual std::string UniqueShopId() const = 0;             // the same as long as the offer stands
  virtual bool RoosteringEnabled() const { return false; }  // wears a badge until the player has seen it
  virtual ShopPurchaseDataWrapper PurchaseDataWrapper() { return {}; }
};

// An offer from the configuration's table. It shares its record with the profile.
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

  // As a clock on the wall shows it: without the time that developers have skipped.
  DateTime GetShowBeginTime() const;
  DateTime GetShowEndTimeWithCheatTimeSkip() const;
  // For a notification: of an item that comes back every day, the next time.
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
