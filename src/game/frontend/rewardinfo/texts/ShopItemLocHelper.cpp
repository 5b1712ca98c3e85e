#include "game/frontend/rewardinfo/texts/ShopItemLocHelper.h"

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/shop/ShopItem.h"
#include "model/config/rewards.h"
#include "model/vantor.model/rewards.h"

namespace lumaro {

using namespace logic;

SwayLangTranslator& ShopItemLocHelper::GetTitleLoc(const LegacyShopItem& shopItem) const {
  return DoReplacements(shopItem.GetTemplate()->TitleLoc(), shopItem);
}

SwayLangTranslator& ShopItemLocHelper::GetSubtitleLoc(const LegacyShopItem& shopItem) const {
  return DoReplacements(shopItem.GetTemplate()->SubtitleLoc(), shopItem);
}

SwayLangTranslator& ShopItemLocHelper::GetFooterLoc(const LegacyShopItem& shopItem) const {
  return DoReplacements(shopItem.GetTemplate()->BundleFooterLoc(), shopItem);
}

static void BindSong(SwayLangTranslator& text, const LegacyShopItem& shopItem) {
  const model::BeatmapSelectionTO* selection = shopItem.GetFirstBeatmapSelection();
  if (!selection || selection->beatmaps().empty()) return;
  if (const config::SongTemplate* song = selection->beatmaps()[0]->Song())
    text.Bind("beatmap", song->SongTitleLoc()).Bind("artist", song->SongArtistLoc());
  if (const config::SongGenreTemplate* genre = GetGenreTemplate(shopItem.GetSongTag()))
    text.Bind("genre", genre->displayStringLoc());
}

static void BindMoney(SwayLangTranslator& text, const LegacyShopItem& shopItem) {
  const config::BaseRewardCollectionTemplate* rewards = Purchasables::GetRewards(shopItem.GetPurchasable());
  const config::CurrencyRewardTemplate* money =
      rewards ? BaseRewardTemplateExtensions::TryGetCurrencyReward(rewards->Rewards, nullptr) : nullptr;
  if (money && money->Currency())
    text.Bind("currencyAmount", money->Amount).Bind("currencyType", money->Currency()->NameLoc());
}

SwayLangTranslator& ShopItemLocHelper::DoReplacements(
    const Translation* translation, const LegacyShopItem& shopItem) const {
  SwayLangTranslator& text = SwayLang::GetTranslator(translation);
  BindSong(text, shopItem);
  BindMoney(text, shopItem);
  if (const model::GachaBoxRewardTO* reward = shopItem.GetFirstGachaBoxReward(); reward && reward->GachaBox)
    BindBox(text, *reward->GachaBox);
  return text;
}

void ShopItemLocHelper::BindBox(SwayLangTranslator& text, const model::GachaBoxTO& box) const {
  int inside = 0, toWin = 0;
  if (const auto& selection = box.beatmapSelection) {
    inside = static_cast<int>(selection->beatmaps_id.size());
    for (const config::BeatmapTemplate* song : selection->beatmapPool()) toWin += !userBeatmaps->IsOwned(song);
  }
  if (inside == 0 && BoxTests::IsFilledWhenOpened(box.box()) && box.box()->BeatmapPicker)
    inside = box.box()->BeatmapPicker->PullCount;
  text.Bind("selectionCount", inside).Bind("amount", toWin);
  text.Bind("songText",
            Lang::Tran(inside < 2 ? "gacha-box-content-info-cards-songLoc" : "gacha-box-content-info-cards-songsLoc"));
}

}  // namespace lumaro
