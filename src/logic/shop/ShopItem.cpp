#include "logic/shop/ShopItem.h"

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/shop/ShopSystem.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/UserDebugData.h"
#include "logic/utilities/VexorLang.h"
#include "model/config/rewards.h"
#include "model/config/songs.h"
#include "model/vantor.model/boxes.h"
#include "model/vantor.model/purchases.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

// ---- Purchasable items

bool Purchasables::IsIAP(const config::BasePurchasableTemplate* purchasable) {
  return As<const config::IAPPurchasableTemplate>(purchasable) != nullptr;
}

const config::BaseRewardCollectionTemplate* Purchasables::GetRewards(
    const config::BasePurchasableTemplate* purchasable) {
  if (const auto* iap = As<const config::IAPPurchasableTemplate>(purchasable))
    return iap->IAPTemplate() ? iap->IAPTemplate()->rewards.get() : nullptr;
  const auto* inGame = As<const config::InGameCurrencyPurchasableTemplate>(purchasable);
  return inGame ? inGame->Rewards.get() : nullptr;
}

model::CurrencyAmountTO* Purchasables::GetCost(const config::BasePurchasableTemplate* purchasable) {
  const auto* inGame = As<const config::InGameCurrencyPurchasableTemplate>(purchasable);
  return inGame ? inGame->Cost.get() : nullptr;
}

std::string Purchasables::GetIAPGameProductId(const config::BasePurchasableTemplate* purchasable) {
  const auto* iap = As<const config::IAPPurchasableTemplate>(purchasable);
  if (iap && iap->IAPTemplate()) return iap->IAPTemplate()->id;
  return purchasable ? purchasable->idLabel : "";
}

payment::config::IAPSkuTemplate* Purchasables::GetIAPSku(const config::BaseSkuMapping* pricePoint) {
  const auto* iap = As<const config::SkuMappingIAP>(pricePoint);
  return iap ? iap->defaultIAPSku() : nullptr;
}

ShopPurchaseDataWrapper ShopPurchaseDataWrapper::Create(
    const std::string& shopPurchaseId, const config::BaseSkuMapping* pricePoint,
    Ptr<model::BasePurchaseDataPayload> payload) {
  ShopPurchaseDataWrapper wrapper;
  if (const auto* money = As<const config::SkuMappingGameCurrency>(pricePoint)) {
    wrapper.GameCurrencyPurchaseData = New<model::GameCurrencyPurchaseData>(pricePoint->Root());
    wrapper.GameCurrencyPurchaseData->id = shopPurchaseId;
    wrapper.GameCurrencyPurchaseData->cost = money->currency;
    wrapper.GameCurrencyPurchaseData->data = std::move(payload);
  } else if (payment::config::IAPSkuTemplate* sku = Purchasables::GetIAPSku(pricePoint)) {
    wrapper.IAPPurchaseData = New<model::IAPPurchaseData>(pricePoint->Root());
    wrapper.IAPPurchaseData->id = shopPurchaseId;
    wrapper.IAPPurchaseData->set_iapSku(sku);
    wrapper.IAPPurchaseData->data = std::move(payload);
  }
  return wrapper;
}

std::string ShopPurchaseDataWrapper::ToString() const {
  if (IAPPurchaseData) return Concat("[IAP, id:", IAPPurchaseData->id, "]");
  return GameCurrencyPurchaseData ? Concat("[GameCurrency, id:", GameCurrencyPurchaseData->id, "]") : "[invalid]";
}

model::BasePurchaseDataPayload* ShopPurchaseDataWrapper::Payload() const {
  if (IAPPurchaseData && IAPPurchaseData->data) return IAPPurchaseData->data.get();
  return GameCurrencyPurchaseData ? GameCurrencyPurchaseData->data.get() : nullptr;
}

// ---- Items of the shop's table

int ShopItemTemplateExtensions::GetCurrencyRewardAmount(
    const Row* shopItem, const config::CurrencyDefinition* currency) {
  const auto* rewards = shopItem ? Purchasables::GetRewards(shopItem->PurchasableTemplate()) : nullptr;
  return rewards ? BaseRewardTemplateExtensions::GetCurrencyAmount(rewards->Rewards, currency) : 0;
}

bool ShopItemTemplateExtensions::IsModeSpendItem(const Row& shopItem) {
  const auto asksForSpend = [](const config::RequirementTemplate* requirement) {
    return requirement &&
           AnyOf(requirement->requirements, [](auto& item) { return As<config::RequireModeSpend>(&item); });
  };
  const config::RequirementTemplate* own = shopItem.ShowRequirements.get();
  return own && (asksForSpend(own->sharedRequirement()) || asksForSpend(own));
}

BeatmapUsageData ShopItemTemplateExtensions::CollateBeatmapRewards(const Row& shopItem, BeatmapUsageData beatmaps) {
  if (const auto* rewards = Purchasables::GetRewards(shopItem.PurchasableTemplate()))
    for (const config::BaseRewardTemplate& reward : rewards->Rewards)
      BaseRewardTemplateExtensions::GetBeatmapRewards(reward, beatmaps);
  return beatmaps;
}

std::vector<config::BeatmapTemplate*> LegacyShopItem::GetFeaturedSongRewardBeatmaps() const {
  std::vector<config::BeatmapTemplate*> songs;
  if (!GetPrecalculatedRewards()) return songs;
  for (model::BaseRewardTO& reward : GetPrecalculatedRewards()->Rewards)
    if (const auto* featured = As<model::FeaturedSongRewardTO>(&reward); featured && featured->BeatmapSelection)
      std::ranges::copy(featured->BeatmapSelection->beatmaps(), std::back_inserter(songs));
  return songs;
}

bool LegacyShopItem::IsWithinMaxPurchases(const model::ShopItemTO& item) {
  const Template* row = item.Template();
  return row && (row->MaximumPurchaseCount < 1 || item.TimesPurchased < row->MaximumPurchaseCount);
}

bool LegacyShopItem::IsBundle() const {
  const config::ShopCategoryTemplate* category = GetTemplate() ? GetTemplate()->ShopCategory() : nullptr;
  return category && category->idLabel == "specialOffers";
}

model::GachaBoxRewardTO* LegacyShopItem::GetFirstGachaBoxReward() const {
  if (GetPrecalculatedRewards())
    for (model::BaseRewardTO& reward : GetPrecalculatedRewards()->Rewards)
      if (auto* box = As<model::GachaBoxRewardTO>(&reward)) return box;
  return nullptr;
}

model::BeatmapSelectionTO* LegacyShopItem::GetFirstBeatmapSelection() const {
  if (GetPrecalculatedRewards())
    for (model::BaseRewardTO& reward : GetPrecalculatedRewards()->Rewards) {
      if (auto* box = As<model::GachaBoxRewardTO>(&reward))
        return box->GachaBox ? box->GachaBox->beatmapSelection.get() : nullptr;
      if (auto* featured = As<model::FeaturedSongRewardTO>(&reward)) return featured->BeatmapSelection.get();
    }
  return nullptr;
}

config::SongTag* LegacyShopItem::GetSongTag() const {
  auto tagOf = [](const Ptr<config::BeatmapPickerTemplate>& picker) { return picker ? picker->SongTag() : nullptr; };
  if (GetPrecalculatedRewards())
    for (model::BaseRewardTO& reward : GetPrecalculatedRewards()->Rewards) {
      if (auto* box = As<model::GachaBoxRewardTO>(&reward); box && box->GachaBox && box->GachaBox->box())
        return tagOf(box->GachaBox->box()->BeatmapPicker);
      if (auto* featured = As<model::FeaturedSongRewardTO>(&reward)) return tagOf(featured->BeatmapPicker);
    }
  return nullptr;
}

DateTime LegacyShopItem::GetShowBeginTime() const {
  return GetTemplate()->ShowBeginTime() - debugData->GetDebugCheatSkipTimespan();
}
DateTime LegacyShopItem::GetShowEndTimeWithCheatTimeSkip() const {
  return shop->GetShowEndTime(*GetTemplate()) - debugData->GetDebugCheatSkipTimespan();
}
DateTime LegacyShopItem::GetShowBeginTimeForNotification() const {
  return GetTemplate()->repeatsDaily ? shop->GetNextDailyStart(*GetTemplate()) : GetShowBeginTime();
}
DateTime LegacyShopItem::GetShowEndTimeForNotification() const {
  return GetTemplate()->repeatsDaily
             ? shop->GetNextDailyStart(*GetTemplate()) + TimeSpan::FromDays(1)
             : shop->GetShowEndTime(*GetTemplate());
}

assets::EngineAsset* LegacyShopItem::ShopItemPrefab() const {
  return GetTemplate()->ItemVisual() ? GetTemplate()->ItemVisual()->PrefabAsset() : nullptr;
}
std::optional<DateTime> LegacyShopItem::ExpiryTime() const { return shop->GetShowEndTime(*GetTemplate()); }

// Fills the placeholders of a text, such as "Kites by the Moths", with the song, its genre and the item's amount of
// currency.
std::string LegacyShopItem::DoShopItemReplacements(const sharedlang::Translation* translation) const {
  VexorLangTranslation text = VexorLang::Tran(translation);
  if (const auto* selection = GetFirstBeatmapSelection(); selection && !selection->beatmaps().empty()) {
    if (const config::SongTemplate* song = selection->beatmaps()[0]->Song())
      text.Bind("beatmap", song->SongTitleLoc()).Bind("artist", song->SongArtistLoc());
    if (const config::SongGenreTemplate* genre = GetGenreTemplate(GetSongTag()))
      text.Bind("genre", genre->displayStringLoc());
  }
  const config::BaseRewardCollectionTemplate* rewards = Purchasables::GetRewards(GetPurchasable());
  if (const auto* money =
          rewards ? BaseRewardTemplateExtensions::TryGetCurrencyReward(rewards->Rewards, nullptr) : nullptr;
      money && money->Currency())
    text.Bind("currencyAmount", money->Amount).Bind("currencyType", money->Currency()->NameLoc());
  return text.GetText();
}

}  // namespace lumaro::logic
